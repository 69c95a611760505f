// Which record each file of data holds.

#include "engine/testing/ContentCheck.h"
#include "game/bubblepop/board/BubblePopGameSettings.h"
#include "game/common/animation/SpriteAutotiler.h"
#include "game/common/progression/GameLevelsConfigScriptableObject.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/account/dialogs/BlockedWordsData.h"
#include "game/menu/popups/PopupDialogDictionaryScriptableObject.h"
#include "game/menu/rewards/GachaBoxData.h"
#include "game/loyalty/sweepstakes/SweepstakesData.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/session/Match3GameSettings.h"
#include "game/narrative/NarrativeData.h"
#include "game/title/areas/AreaCompleteInfos.h"
#include "game/title/areas/MetaAreasScriptableObject.h"
#include "game/title/progression/JamSessionScriptableObject.h"

// One chain of &&: an entry is added only if all before it returned true, so a false from one
// would leave out the rest. A path may hold a star, and one record may serve several paths, as
// LevelConfigFile does for the levels of both Match3 and BlockBlast. Content of a new kind needs
// its own entry here, with the type that the game reads it into. An entry may also bring a
// function that gets the record and a report, for rules that the type alone can't express.
AT_START(ContentCheck::AddRecord<Match3::LevelConfigFile>("levels/Match3/*") &&
         ContentCheck::AddRecord<Match3::LevelConfigFile>("levels/BlockBlast/*") &&
         ContentCheck::AddRecord<Match3::Match3GameSettings>("settings/Match3GameSettings.json") &&
         ContentCheck::AddRecord<Match3::Match3GameSettings>("settings/BlockBlastGameSettings.json") &&
         ContentCheck::AddRecord<Common::BoosterAndPowerupSettings>("settings/BoosterAndPowerupSettings.json") &&
         ContentCheck::AddRecord<Common::GameLevelsConfigScriptableObject>(
             "settings/GameLevels.json",
             [](const Common::GameLevelsConfigScriptableObject& levels, const ContentCheck::Report& report)
             {
                 // Compares the number written in the settings with the level files that are
                 // there. With a MaxLevel of 100 and 98 files, it reports at /MaxLevel that there
                 // are 98 levels of Match3. Adding or removing a level therefore means changing
                 // MaxLevel too.
                 const int files = Common::LoadLevelConfig::CountLevels("Match3");
                 if (levels.MaxLevel != files)
                     report("/MaxLevel", fmt::format("there are {} levels of Match3", files));
             }) &&
         ContentCheck::AddRecord<Common::AutoTileMetaDataScriptableObject>("settings/*Tiles.json") &&
         ContentCheck::AddRecord<Common::PopupDialogDictionaryScriptableObject>("settings/*Dialogs.json") &&
         ContentCheck::AddRecord<SweepstakesConfig>("tables/sample_draws.json") &&
         ContentCheck::AddRecord<MetaAreasScriptableObject>("settings/MetaAreas.json") &&
         ContentCheck::AddRecord<Common::NarrativeKit::NarrativeScriptableObject>("settings/Narratives.json") &&
         ContentCheck::AddRecord<JamSessionScriptableObject>("settings/JamSession.json") &&
         ContentCheck::AddRecord<AreaCompleteInfos>("settings/AreaCompleteInfos.json") &&
         ContentCheck::AddRecord<Common::GachaBoxComponentLibraryScriptableObject>("settings/EventChests.json") &&
         ContentCheck::AddRecord<Common::BlockedWordsData>("settings/BlockedWords.json") &&
         ContentCheck::AddRecord<BubblePop::BubblePopGameSettings>("settings/BubblePopGameSettings.json"));
