/*
 * Serves the debug menu, whose buttons change the player's progress, timers, levels and tutorials,
 * try the device's haptics, and ask the server for its data. A typical button reads a typed number
 * with ReadNumber, changes the value through the progression and reports with Say. OnCreated fills
 * the texts and fields from the present state; later changes must refresh what they show
 * themselves. Closing the menu or resetting the progress loads another scene, which then begins
 * with the new values.
 */
#include "MainMenuDebugSceneController.h"

#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/backend/KeptCopy.h"
#include "game/backend/NakamaHandler.h"
#include "game/common/analytics/AnalyticsPlatform.h"
#include "game/tutorial/DebugTutorialResetOption.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/scenes/ScenesInBuild.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/dialogs/TOSHandler.h"
#include "game/common/utilities/Sum.h"
#include "game/events/manager/EventManager.h"
#include "game/loyalty/client/LMX.h"
#include "game/title/progression/StatDescriptions.h"
#include "game/title/progression/ZQTProgressionHandler.h"
#include "game/tutorial/TutorialManager.h"
#include "services/Haptics.h"
#include "services/RemoteConfig.h"
#include "services/StandIn.h"

#include <charconv>

REGISTER_COMPONENT(MainMenuDebugSceneController)

using Common::Write;
namespace Stats = Common::StatDescriptions;

namespace
{
// Goes along wherever coins, stars or lives are changed here, since no product was bought for
// them.
const std::string NoProduct = Common::AnalyticsPlatform::MISC_PRODUCTS__NULL;

// What may be added to what there is: never so little that nothing is left.
int Addable(int owned, int value)
{
    // With 5 owned, -3 stays -3 and leaves 2, but -5 becomes 0 and changes nothing. To come down
    // to nothing there are the methods that clear.
    return Common::Sum(owned, value) <= 0 ? 0 : value;
}

// The languages that content/texts is written in.
constexpr std::array LOCALES{"English"};

// Boosters and powerups count from 1, the list from 0: number 1 is the first field. For 0 or a
// number beyond the list, at throws.
const InputField& FieldOf(const std::vector<Ref<InputField>>& fields, int number)
{
    return *fields.at(static_cast<std::size_t>(number) - 1);
}
}

void MainMenuDebugSceneController::OnCreated()
{
    _progressionHandler = ZQTProgressionHandler::ZQTInstance;
    if (_progressionHandler)
    {
        ShowStars();
        Write(_maxMatch3DebugLevelText, fmt::format("Max Debug Level: {}", _progressionHandler->Debug_GetMaxLevel()));
        // The field shows the level that comes next, as SetNextLevel also writes it: 10 completed
        // levels show as 11.
        for (const LevelField& level : _levelInputFields)
            level.Number->Set(std::to_string(_progressionHandler->GetLevelsCompleted(level.GameMode) + 1));
    }
    ShowBuild();
    if (const auto* server = Common::CloudServiceHandler::Instance.Get())
    {
        Write(_nakamaUsernameText, "Username: " + server->GetUsername());
        Write(_nakamaUserIdText, "UserId: " + server->GetUserId());
    }
    ShowTutorials();
    MultiTabPageController::OnCreated();
}

void MainMenuDebugSceneController::ShowBuild()
{
    constexpr std::size_t ShownOfCommit = 7;
    const std::optional<std::string> text = Assets::ReadText("PravixCloudBuildManifest.json");
    PravixCloudBuildManifestData build;
    // Without a legible manifest the text stays as the scene has it. A commit id shorter than
    // seven letters is shown whole.
    if (text && Json::Read(*text, build))
        Write(_buildInfoText, fmt::format("Build: {} #{}\nCommit Hash: {}", build.cloudBuildTargetName,
                                          build.buildNumber, build.scmCommitId.substr(0, ShownOfCommit)));
}

void MainMenuDebugSceneController::SwitchTabsInternal(int)
{
    Write(_messageText, ""); // it spoke of the other tab
}

// Writes the message to the log as well as to the menu. SayPrinted writes to the menu only.
void MainMenuDebugSceneController::Say(const std::string& message)
{
    Log::Info("{}", message);
    Write(_messageText, message);
}

// Takes the text only if the whole of it is one number that fits the type. "12" and "-3" are read;
// "12a", "+5", " 12", an empty text and a number too large are not. In that case the message has
// already been given, so callers just return.
template <class Number>
std::optional<Number> MainMenuDebugSceneController::ReadNumber(const InputField& field)
{
    const std::string& typed = field.Content;
    const char* const end = typed.data() + typed.size();
    Number number = 0;
    const auto [rest, error] = std::from_chars(typed.data(), end, number);
    // Without the second check "12a" would pass as 12, since from_chars stops at the first letter
    // and reports no error.
    if (error == std::errc() && rest == end)
        return number;
    Say(fmt::format("\"{}\" is no number. Nothing has changed.", typed));
    return std::nullopt;
}

// Coins, stars, lives.

void MainMenuDebugSceneController::AddCoins()
{
    const std::optional<int> value = ReadNumber(*_numCoinsInputField);
    if (!value)
        return;
    // Addable may have made the amount 0. The message therefore reads the number of coins again
    // and doesn't add it up itself.
    _progressionHandler->AddCoins(NoProduct, Addable(_progressionHandler->GetNumCoins(), *value));
    Say(fmt::format("Now have {} coins", _progressionHandler->GetNumCoins()));
}

void MainMenuDebugSceneController::ClearCoins()
{
    // Sets the stored number directly, because AddCoins can't bring it to 0 by way of Addable.
    ClearItems(Stats::NUM_COINS, "Coins");
}

void MainMenuDebugSceneController::AddStars()
{
    const std::optional<int> value = ReadNumber(*_numStarsInputField);
    if (!value)
        return;
    _progressionHandler->AddStars(NoProduct, Addable(_progressionHandler->GetNumStars(), *value));
    // The stars have a text of their own in the menu, which has to follow each change.
    ShowStars();
    Say(fmt::format("Now have {} stars", _progressionHandler->GetNumStars()));
}

void MainMenuDebugSceneController::ClearStars()
{
    ClearItems(Stats::NUM_STARS, "Stars");
    ShowStars();
}

void MainMenuDebugSceneController::ShowStars()
{
    Write(_numStarsText, _progressionHandler->GetNumStars());
}

void MainMenuDebugSceneController::AddLives()
{
    const std::optional<int> value = ReadNumber(*_numLivesInputField);
    if (!value)
        return;
    _progressionHandler->UpdateLives(NoProduct, Addable(_progressionHandler->GetNumLives(), *value));
    Say(fmt::format("Now have {} lives", _progressionHandler->GetNumLives()));
}

void MainMenuDebugSceneController::ClearLives()
{
    // Takes away exactly as many lives as there are. This goes through UpdateLives, as adding
    // does, and not through ClearItems.
    _progressionHandler->UpdateLives(NoProduct, -_progressionHandler->GetNumLives());
    Say(fmt::format("Now have {} lives", _progressionHandler->GetNumLives()));
}

void MainMenuDebugSceneController::AddInfiniteLives()
{
    // The key is the one that the player's record names for InfiniteLivesEndTime, so the change
    // belongs to what is sent to the server.
    StartTimer(Stats::INFINITE_LIVES_END_TIME, *_infiniteLivesTimeInputField);
}

void MainMenuDebugSceneController::StopInfiniteLives()
{
    StopTimer(Stats::INFINITE_LIVES_END_TIME);
}

// Moves the end of an infinite time by the typed minutes. Lives and boosters share this method and
// differ only in the key and the field.
void MainMenuDebugSceneController::StartTimer(const std::string& key, const InputField& field)
{
    const std::optional<int> minutes = ReadNumber(field);
    if (!minutes)
        return;
    _progressionHandler->SetInfiniteEndTime(key, *minutes);
    // Asked after the change, as a negative number of minutes can bring the end into the past.
    if (_progressionHandler->HasInfiniteTimeExpired(key))
        return Say("No longer infinite");
    Say("Infinite until " + _progressionHandler->GetInfiniteEndTime(key).ToText());
}

// One that doesn't run has nothing to stop: more time would start it.
void MainMenuDebugSceneController::StopTimer(const std::string& key)
{
    if (_progressionHandler->HasInfiniteTimeExpired(key))
        return Say("Nothing is infinite here");
    const TimeSpan left = _progressionHandler->GetInfiniteEndTime(key) - Clock::GetUtcNow();
    // The cast drops the fraction of a minute, and one more is taken off to make up for it. With
    // 12.5 minutes left, -13 is added and the end lies half a minute back; -12 alone would leave
    // the timer running.
    _progressionHandler->SetInfiniteEndTime(key, -static_cast<int>(left.TotalMinutes()) - 1);
    Say("No longer infinite");
}

// Boosters and powerups.

void MainMenuDebugSceneController::AddItems(const std::string& key, const std::string& name, const InputField& field)
{
    const std::optional<int> value = ReadNumber(field);
    if (!value)
        return;
    // Added in 64 bits, so that two large numbers can't overflow. What is stored is then held
    // between 0 and the largest int: with 3 items and -10 the sum is -7 and 0 is stored. Unlike
    // Addable, this can leave nothing.
    const std::int64_t total = std::int64_t(_progressionHandler->GetInt(key, 0)) + *value;
    constexpr std::int64_t Most = std::numeric_limits<int>::max();
    _progressionHandler->SetInt(key, static_cast<int>(std::clamp<std::int64_t>(total, 0, Most)));
    Say(fmt::format("Add {0}. Now have {1} of {0}", name, total));
}

// Serves coins and stars as well as boosters and powerups, as each of them is one number under one
// key.
void MainMenuDebugSceneController::ClearItems(const std::string& key, const std::string& name)
{
    _progressionHandler->SetInt(key, 0);
    Say(name + " Cleared");
}

void MainMenuDebugSceneController::AddBooster(int booster)
{
    // The number completes both the key and the name: booster 2 is stored under NUM_BOOST followed
    // by 2, is called Boost2 in the message, and is read from the second field.
    const std::string number = std::to_string(booster);
    AddItems(Stats::NUM_BOOST + number, "Boost" + number, FieldOf(_numBoosterInputFields, booster));
}

void MainMenuDebugSceneController::ClearBooster(int booster)
{
    const std::string number = std::to_string(booster);
    ClearItems(Stats::NUM_BOOST + number, "Boost" + number);
}

void MainMenuDebugSceneController::AddInfiniteBooster(int booster)
{
    // Each booster has its own end time and its own field, so several can be infinite at once for
    // different times.
    StartTimer(Stats::INFINITE_BOOST_END_TIME + std::to_string(booster),
               FieldOf(_infiniteBoosterTimeInputFields, booster));
}

void MainMenuDebugSceneController::StopInfiniteBooster(int booster)
{
    StopTimer(Stats::INFINITE_BOOST_END_TIME + std::to_string(booster));
}

void MainMenuDebugSceneController::AddPowerup(int powerup)
{
    // Same way as for boosters, with other keys and fields. The player's record has places for
    // powerups 1 to 4, and for boosters 1 to 3.
    const std::string number = std::to_string(powerup);
    AddItems(Stats::NUM_POWERUP + number, "Powerup" + number, FieldOf(_numPowerupInputFields, powerup));
}

void MainMenuDebugSceneController::ClearPowerup(int powerup)
{
    const std::string number = std::to_string(powerup);
    ClearItems(Stats::NUM_POWERUP + number, "Powerup" + number);
}

// Levels.

InputField& MainMenuDebugSceneController::GetLevelField(const std::string& gameMode) const
{
    // The mode must be one of those in _levelInputFields, since the entry found is used at once.
    return *std::ranges::find(_levelInputFields, gameMode, &LevelField::GameMode)->Number;
}

void MainMenuDebugSceneController::SetLevel(const std::string& gameMode)
{
    // Any number is accepted and brought into the range: 0 becomes 1, and with a highest level of
    // 500, 900 becomes 500. The highest level must be at least 1, as clamp needs its bounds in
    // order.
    if (const std::optional<int> level = ReadNumber(GetLevelField(gameMode)))
        SetNextLevel(gameMode, std::clamp(*level, 1, _progressionHandler->Debug_GetMaxLevel()));
}

void MainMenuDebugSceneController::SetFinalLevel(const std::string& gameMode)
{
    // Makes the last level the next one to play, so it isn't completed yet. The limit is that of
    // the mode itself, where SetLevel uses the debug limit.
    SetNextLevel(gameMode, _progressionHandler->GetMaxLevel(gameMode));
}

void MainMenuDebugSceneController::SetNextLevel(const std::string& gameMode, int level)
{
    // What is stored is the number of completed levels, one less than the level to be played:
    // level 1 stores 0. The field is written afterwards, so that it shows the level after clamping
    // and not what was typed.
    _progressionHandler->SetLevelsCompleted(gameMode, level - 1);
    GetLevelField(gameMode).Set(std::to_string(level));
    Say(fmt::format("{}: level {} comes next", gameMode, level));
}

void MainMenuDebugSceneController::EnableRandomMode()
{
    SetRandomMode(true);
}

void MainMenuDebugSceneController::DisableRandomMode()
{
    SetRandomMode(false);
}

void MainMenuDebugSceneController::SetRandomMode(bool isEnabled)
{
    const std::string& mode = ::StatDescriptions::GAME_MODE;
    _progressionHandler->Debug_SetRandomModeEnabled(mode, isEnabled);
    // The progression has the last word on this setting. It is therefore read back, and the
    // message tells what came of it.
    if (_progressionHandler->Debug_GetRandomModeEnabled(mode) == isEnabled)
        Say(fmt::format("{}: random levels are {}", mode, isEnabled ? "on, after the last one" : "off"));
    else
        Say("Random levels can't be turned off. Nothing has changed.");
}

// Tutorials.

void MainMenuDebugSceneController::ShowTutorials()
{
    if (!TutorialManager::Instance)
        return;
    // Gives one row to each completed tutorial. The row does the resetting and reports it through
    // WasReset, which leads to OnTutorialReset.
    const std::set<std::string> learned = TutorialManager::Instance->GetCompletedTutorialsHashSet();
    _noTutorialsText->SetActive(learned.empty());
    for (const std::string& name : learned)
    {
        auto& row = *Object::Create(*_tutorialRowPrefab, _tutorialRows).Get<DebugTutorialResetOption>();
        row.Init(name);
        row.WasReset.Add(this, &MainMenuDebugSceneController::OnTutorialReset);
    }
}

void MainMenuDebugSceneController::OnTutorialReset(const std::string& tutorialName)
{
    // Asks the manager anew, because the tutorial just reset may have been the last one in the
    // list.
    _noTutorialsText->SetActive(TutorialManager::Instance->GetCompletedTutorialsHashSet().empty());
    Say(tutorialName + " will be told again");
}

// The device.

void MainMenuDebugSceneController::OfferPrizeDraws(const std::string& table)
{
    // The answer has to be in place before Fetch asks for it. The table is the path of an asset;
    // one that can't be read counts as an empty object, which is also how the draws are taken
    // away.
    StandIn::Tell("config", {"answer", "SweepstakesInfo", Assets::ReadText(table).value_or("{}")});
    RemoteConfig::Fetch();
    Say(table.empty() ? "There are no prize draws" : "The menu now has prize draws");
}

void MainMenuDebugSceneController::SetMainMenuSwipeThreshold()
{
    // The number is read only to tell a typing error from a legible entry; its value isn't used.
    if (ReadNumber<float>(*_mainMenuSwipeThresholdInputField))
        Say("The menu's pages have no threshold to set. Nothing has changed.");
}

void MainMenuDebugSceneController::OnLocaleSelected(int index)
{
    // Both ends are checked before the index is cast to an unsigned type, where -1 would become a
    // very large number. With one language in the list only 0 passes.
    if (index >= 0 && index < std::ssize(LOCALES))
        Say(fmt::format("The language is {}", LOCALES.at(static_cast<std::size_t>(index))));
    else
        Say(fmt::format("There is no language {}. Nothing has changed.", index));
}

void MainMenuDebugSceneController::HapticsPlayTypedPreset()
{
    // A text that is no number has already been answered by ReadNumber.
    if (const std::optional<int> preset = ReadNumber(*_hapticPresetInputField))
        HapticsPlayPreset(*preset);
}

void MainMenuDebugSceneController::HapticsPlayPreset(int preset)
{
    // Only negative numbers are turned away here; any other goes on to Haptics as it is.
    if (preset < 0)
        return Say(fmt::format("There is no preset {}", preset));
    Haptics::PlayPreset(preset);
    Say(fmt::format("Played preset {}", preset));
}

void MainMenuDebugSceneController::HapticsPlayEmphasis_QuarterAmplitude(float frequency)
{
    PlayEmphasis(0.25f, frequency);
}

void MainMenuDebugSceneController::HapticsPlayEmphasis_HalfAmplitude(float frequency)
{
    PlayEmphasis(0.5f, frequency);
}

void MainMenuDebugSceneController::HapticsPlayEmphasis_ThreeQuartersAmplitude(float frequency)
{
    PlayEmphasis(0.75f, frequency);
}

void MainMenuDebugSceneController::HapticsPlayEmphasis_FullAmplitude(float frequency)
{
    PlayEmphasis(1, frequency);
}

// The common end of the four methods above. They fix the amplitude at a quarter, a half, three
// quarters or the whole, and pass on the frequency they were given.
void MainMenuDebugSceneController::PlayEmphasis(float amplitude, float frequency)
{
    Haptics::PlayEmphasis(amplitude, frequency);
    Say(fmt::format("Played a pulse of amplitude {} and frequency {}", amplitude, frequency));
}

// The server.

void MainMenuDebugSceneController::NakamaPrintProfile()
{
    // The cast gives null both when there is no service and when it is of another kind. Either way
    // the line is empty, and SayPrinted explains that there is no account.
    const auto* server = dynamic_cast<QuorvNakama::NakamaHandler*>(Common::CloudServiceHandler::Instance.Get());
    SayPrinted(server ? server->PrintProfile() : "");
}

void MainMenuDebugSceneController::NakamaPrintThirdPartyLinks()
{
    const auto* server = dynamic_cast<QuorvNakama::NakamaHandler*>(Common::CloudServiceHandler::Instance.Get());
    SayPrinted(server ? server->PrintThirdPartyLinks() : "");
}

// An empty line is the callers' sign that nothing could be asked or answered, so they need no
// message of their own for it.
void MainMenuDebugSceneController::SayPrinted(const std::string& line)
{
    Write(_messageText, line.empty() ? "There is no account, or no way to it" : line);
}

void MainMenuDebugSceneController::NakamaPrintCloudData()
{
    // The answer takes time, so it is awaited in a routine and the menu goes on meanwhile.
    StartRoutine(PrintCloudData());
}

Routine MainMenuDebugSceneController::PrintCloudData()
{
    auto* server = Common::CloudServiceHandler::Instance.Get();
    std::string data;
    // Without a server or its service the text stays empty and ends in the same message as an
    // empty answer. The two names are those under which ZQTDataCloudIOManager offers the player's
    // record.
    if (server && server->CloudIOService)
        data = co_await server->CloudIOService->DebugPrintDataAsync("stats", "metadata");
    SayPrinted(data.empty() ? "" : fmt::format("The log has the server's copy: {} letters", data.size()));
}

// The rest.

// To the server it is one more change of the player's: the mark of his copy stays.
void MainMenuDebugSceneController::ResetProgress()
{
    const auto isMark = [](const std::string& key) { return key.starts_with("COPY_"); };
    // Must be taken before the empty copy is put back. COPY_AGREED is one of these keys:
    // EarlierCopies writes it.
    const Preferences::Entries mark = Preferences::GetAll(isMark);
    ZQ_Lumiscape::LMX::Disconnect();
    // A KeptCopy without content stands for a player who has done nothing yet. EarlierCopies
    // clears the preferences between two players in the same way.
    QuorvNakama::KeptCopy().PutBack();
    Preferences::Replace(isMark, mark);
    Preferences::Delete(Common::TOSHandler::ACCEPTED_TOS_KEY);
    // Events and listeners are told only once the preferences have their new content, and the
    // title is loaded last, so that it starts on a progress that is wholly reset.
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->Restart();
    Common::KnowsPlayer::TellAll();
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::TitleScene), SceneMode::Single,
                                                    NameOf(ScenesInBuild::TitleScene));
}

// The menu starts anew, and so shows everything that has changed.
void MainMenuDebugSceneController::CloseDebugScene()
{
    // Without a loading manager nothing happens, and the debug menu stays open.
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->LoadScene(NameOf(ScenesInBuild::MainMenuScene), SceneMode::Single,
                                                    NameOf(ScenesInBuild::MainMenuScene));
}
