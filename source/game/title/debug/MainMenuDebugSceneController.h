/*
 * Declares a tabbed developer page whose commands take what they need from input fields or from a
 * small argument such as a booster's number or a mode's name. The public commands are repeated in
 * OPERATIONS_OF and the scene's references in FIELDS_OF, so a new one belongs in both its
 * declaration and its list. The private helpers split the work: some read a field, some change
 * items or timers under a key, and some write text back to the page.
 */
#pragma once

#include "game/common/scenes/SceneName.h"
#include "game/common/ui/pages/ClaimsMenu.h"
#include "game/common/ui/pages/MultiTabPageController.h"

#include <optional>

// Ref and plain references are content with these forward declarations; code that calls into the
// classes has to include their headers.
class InputField;
class Text;
class ZQTProgressionHandler;

// Only what the build service adds to a build.
struct PravixCloudBuildManifestData
{
    // Each value is kept as text, even the build number and the start time, so parse them before
    // comparing or counting. A member added here has to be named in FIELDS as well.
    std::string scmCommitId;
    std::string scmBranch;
    std::string buildNumber;
    std::string buildStartTime;
    std::string projectId;
    std::string bundleId;
    std::string pravixVersion;
    std::string xcodeVersion;
    std::string cloudBuildTargetName;
    FIELDS(scmCommitId, scmBranch, buildNumber, buildStartTime, projectId, bundleId, pravixVersion, xcodeVersion,
           cloudBuildTargetName)
};

// A developer's page over the main menu, to change what the player owns and how far he is. Each command says what came
// of it; one whose field holds no number does nothing else.
class MainMenuDebugSceneController : public Common::MultiTabPageController, public Common::ClaimsMenu
{
public:
    void AddCoins();
    void ClearCoins();
    void AddStars();
    void ClearStars();
    void AddLives();
    void ClearLives();
    void AddInfiniteLives(); // in minutes, as the next one of its kind
    void StopInfiniteLives();

    // By their number.
    void AddBooster(int booster);
    // Boosters and powerups are numbered from 1 in JamSessionDialogController, so 0 is not the
    // first of them.
    void ClearBooster(int booster);
    void AddInfiniteBooster(int booster);
    void StopInfiniteBooster(int booster);
    void AddPowerup(int powerup);
    void ClearPowerup(int powerup);

    // By the name of their mode.
    void SetLevel(const std::string& gameMode);
    void SetFinalLevel(const std::string& gameMode);

    // Match-3 has random levels after its last one, and nothing turns them off.
    void EnableRandomMode();
    void DisableRandomMode();

    void OfferPrizeDraws(const std::string& table); // as if they came from afar; "" for none

    void SetMainMenuSwipeThreshold();
    void OnLocaleSelected(int index);
    void HapticsPlayTypedPreset();
    void HapticsPlayPreset(int preset);
    // In this command and the next three the name fixes the amplitude and only the frequency is
    // passed in, while PlayEmphasis takes both.
    void HapticsPlayEmphasis_QuarterAmplitude(float frequency);
    void HapticsPlayEmphasis_HalfAmplitude(float frequency);
    void HapticsPlayEmphasis_ThreeQuartersAmplitude(float frequency);
    void HapticsPlayEmphasis_FullAmplitude(float frequency);

    void NakamaPrintProfile();
    void NakamaPrintThirdPartyLinks();
    void NakamaPrintCloudData();
    void ResetProgress();
    void CloseDebugScene();

    void OnCreated() override;
    // The answer is constant: it depends neither on the open tab nor on what the fields hold.
    bool HasInput() const override { return true; }

protected:
    void SwitchTabsInternal(int nextTabIndex) override;

private:
    // Ties an input field to a game mode, since SetLevel and SetFinalLevel are given a mode's name
    // and not a field.
    struct LevelField
    {
        SceneName GameMode;
        Ref<InputField> Number;
        FIELDS(GameMode, Number)
    };
    Ref<Text> _buildInfoText;
    Ref<Text> _messageText;
    Ref<Text> _numStarsText;
    Ref<Text> _maxMatch3DebugLevelText;
    Ref<Text> _nakamaUsernameText;
    Ref<Text> _nakamaUserIdText;
    Ref<InputField> _numCoinsInputField;
    Ref<InputField> _numStarsInputField;
    Ref<InputField> _numLivesInputField;
    Ref<InputField> _infiniteLivesTimeInputField;
    // A vector counts from 0 and boosters from 1, so mind the difference when matching a field to
    // its number. The order of the entries carries meaning, as they hold nothing that names their
    // booster.
    std::vector<Ref<InputField>> _numBoosterInputFields;
    std::vector<Ref<InputField>> _infiniteBoosterTimeInputFields;
    std::vector<Ref<InputField>> _numPowerupInputFields;
    std::vector<LevelField> _levelInputFields;
    Ref<InputField> _mainMenuSwipeThresholdInputField;
    Ref<InputField> _hapticPresetInputField;
    Ref<Object> _tutorialRows;
    Asset<Template> _tutorialRowPrefab; // for each tutorial that is learned
    Ref<Object> _noTutorialsText;
    // Not in FIELDS_OF, unlike the references above it, so it has to be set by code.
    Ref<ZQTProgressionHandler> _progressionHandler;

    void Say(const std::string& message);
    // An empty optional means that the field holds no number, whereas 0 is a number like others.
    // Test the optional itself and not its value, or a typed 0 is taken for nothing. The type is
    // int unless the caller names another, as a fraction needs.
    template <class Number = int>
    std::optional<Number> ReadNumber(const InputField& field);
    void ShowBuild();
    void ShowStars();
    void ShowTutorials();
    void OnTutorialReset(const std::string& tutorialName);
    void AddItems(const std::string& key, const std::string& name, const InputField& field);
    void ClearItems(const std::string& key, const std::string& name);
    void StartTimer(const std::string& key, const InputField& field);
    void StopTimer(const std::string& key);
    // Returns a reference, so there is no null to stand for an unknown mode. The method is const,
    // yet the field it gives can be changed.
    InputField& GetLevelField(const std::string& gameMode) const;
    void SetNextLevel(const std::string& gameMode, int level);
    void SetRandomMode(bool isEnabled);
    void PlayEmphasis(float amplitude, float frequency);
    void SayPrinted(const std::string& line);
    // As a Routine it can pause and go on in a later frame, so state read before a pause may have
    // changed after it.
    Routine PrintCloudData();

    FIELDS_OF(Common::MultiTabPageController, _buildInfoText, _messageText, _numStarsText, _maxMatch3DebugLevelText,
              _nakamaUsernameText, _nakamaUserIdText, _numCoinsInputField, _numStarsInputField, _numLivesInputField,
              _infiniteLivesTimeInputField, _numBoosterInputFields, _infiniteBoosterTimeInputFields,
              _numPowerupInputFields, _levelInputFields, _mainMenuSwipeThresholdInputField, _hapticPresetInputField,
              _tutorialRows, _tutorialRowPrefab, _noTutorialsText)
    OPERATIONS_OF(Common::MultiTabPageController, AddCoins, ClearCoins, AddStars, ClearStars, AddLives, ClearLives,
                  AddInfiniteLives, StopInfiniteLives, AddBooster, ClearBooster, AddInfiniteBooster,
                  StopInfiniteBooster, AddPowerup, ClearPowerup, SetLevel, SetFinalLevel, EnableRandomMode,
                  DisableRandomMode, OfferPrizeDraws, SetMainMenuSwipeThreshold, OnLocaleSelected,
                  HapticsPlayTypedPreset, HapticsPlayPreset, HapticsPlayEmphasis_QuarterAmplitude,
                  HapticsPlayEmphasis_HalfAmplitude, HapticsPlayEmphasis_ThreeQuartersAmplitude,
                  HapticsPlayEmphasis_FullAmplitude, NakamaPrintProfile, NakamaPrintThirdPartyLinks,
                  NakamaPrintCloudData, ResetProgress, CloseDebugScene)
};
