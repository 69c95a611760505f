#pragma once

#include "LevelDifficulty.h"
#include "engine/core/Vector.h"
#include "game/match3/consumables/ConsumableType.h"
#include "game/match3/goals/GoalType.h"
#include "game/match3/obstacles/ObstacleType.h"
#include "game/match3/pieces/PieceTypePairs.h"

namespace Match3
{
struct ObstaclePrefabDescription
{
    Match3::ObstacleType ObstacleType = Match3::ObstacleType::NONE;
    Asset<Template> Prefab;
    FIELDS(ObstacleType, Prefab)
};

struct ConsumablePrefabDescription
{
    Match3::ConsumableType ConsumableType = Match3::ConsumableType::NONE;
    Asset<Template> Prefab;
    FIELDS(ConsumableType, Prefab)
};

struct LevelDifficultyValuePair
{
    Match3::LevelDifficulty LevelDifficulty = Match3::LevelDifficulty::NONE;
    int Value = 0;
    FIELDS(LevelDifficulty, Value)
};

// The picture of a goal, one for each colour it comes in.
struct GoalImage
{
    GoalType _goalType = GoalType::NONE;
    std::vector<PieceTypeSpritePair> _coloredSprites;
    FIELDS(_goalType, _coloredSprites)
};

// What a board mode is made of: the templates it places, its tuning, its coin tables. Match-3 and block blast each have
// their own in content/settings; get them from Common::GameModeSettings.
class Match3GameSettings
{
public:
    // The first entry of that type; none, with an error in the log, when there is none.
    const Template* GetObstaclePrefab(ObstacleType obstacleType) const;
    const Template* GetConsumablePrefab(ConsumableType consumableType) const;

    std::string From; // other settings, of which these change a few

    Asset<Template> TilePrefab;
    Asset<Template> PiecePrefab;
    Vector2 MaxBoardSize{9, 11};

    Asset<Template> HorizontalRocketPrefab;
    Asset<Template> VerticalRocketPrefab;
    Asset<Template> BombPrefab;
    Asset<Template> HelicopterPrefab;
    Asset<Template> DiscoBallPrefab;
    Asset<Template> DiscoBombPrefab;
    Asset<Template> RocketBombPrefab;
    int BombRadius = 0;
    int BigBombRadius = 0;
    bool RotateHelicopter = false;

    std::vector<ObstaclePrefabDescription> ObstaclePrefabs;
    std::vector<ConsumablePrefabDescription> Consumables;
    std::vector<GoalImage> GoalImages;

    Asset<Template> CoinPrefab;
    Asset<Template> BalloonPrefab;
    Asset<Template> FlyingDuckPrefab;
    Asset<Template> FlyingFrogPrefab;
    Asset<Template> FlyingPieceUIPrefab; // without one no piece flies to the goals
    Asset<Template> SmokeParticlesPrefab;

    Asset<Template> NormalMatchEffectPrefab;
    Asset<Template> PowerupMatchEffectPrefab;
    Asset<Template> HelicopterExplosionEffectPrefab;
    Asset<Template> HelicopterCrashEffectPrefab;
    Asset<Template> DiscoExplosionEffectPrefab;
    Asset<Template> PowerupGlowEffectPrefab;
    Asset<Template> DuckExplodeAnimationSystemPrefab;
    Asset<Template> PiggyBankExplodeAnimationSystemPrefab;
    Asset<Template> FrogExplodeAnimationSystemPrefab;
    Asset<Template> HoneyPotAnimationSystemPrefab;

    Asset<Template> InGameSettingsPrefab;
    Asset<Template> LevelCompleteDialogPrefab;
    Asset<Template> EndGameManagerPrefab;
    Asset<Template> AnimatedCharacterUIPrefab;
    Asset<Template> PowerupShopPopup;
    Asset<Picture> AddButtonGraphic;

    Asset<Template> WinStreakManagerPrefab;
    Asset<Template> WinStreakAlternateManagerPrefab;
    int MinWinStreakLevel = 0; // before this level the bonus streak is locked

    bool HintSystemEnabled = false;
    int LowMovesValue = 5;
    bool EnableTutorials = true;
    bool WaitForMatchesInPostGame = false;
    int TileLayer = 0; // mask of the layers on which a finger finds tiles

    Asset<Picture> BackgroundImage;
    bool SkinUIForLevelDifficulty = false;
    std::string RenderTextureBackground;
    bool UseGeneratedRenderTexture = true;

    // Coins with which a won level starts its reward, and coins for each powerup that bursts after it.
    std::vector<LevelDifficultyValuePair> LevelDifficultyCoinRewards{{LevelDifficulty::NONE, 0},
                                                                     {LevelDifficulty::BONUS, 0},
                                                                     {LevelDifficulty::EASY, 10},
                                                                     {LevelDifficulty::MEDIUM, 100},
                                                                     {LevelDifficulty::DIFFICULT, 150}};
    std::vector<PieceTypeValuePair> EndGameBurstCoinRewards{{PieceType::ROCKET_HORIZONTAL, 2},
                                                            {PieceType::ROCKET_VERTICAL, 2},
                                                            {PieceType::BOMB, 3},
                                                            {PieceType::HELICOPTER, 1},
                                                            {PieceType::DISCO, 5}};

    int GetCoinReward(LevelDifficulty difficulty) const;
    int GetBurstReward(PieceType powerup) const; // coins, when it bursts in the celebration

private:
    FIELDS(From, TilePrefab, PiecePrefab, MaxBoardSize, HorizontalRocketPrefab, VerticalRocketPrefab, BombPrefab,
           HelicopterPrefab, DiscoBallPrefab, DiscoBombPrefab, RocketBombPrefab, BombRadius, BigBombRadius,
           RotateHelicopter, ObstaclePrefabs, Consumables, GoalImages, CoinPrefab, BalloonPrefab, FlyingDuckPrefab,
           FlyingFrogPrefab, FlyingPieceUIPrefab, SmokeParticlesPrefab, NormalMatchEffectPrefab,
           PowerupMatchEffectPrefab, HelicopterExplosionEffectPrefab, HelicopterCrashEffectPrefab,
           DiscoExplosionEffectPrefab, PowerupGlowEffectPrefab, DuckExplodeAnimationSystemPrefab,
           PiggyBankExplodeAnimationSystemPrefab, FrogExplodeAnimationSystemPrefab, HoneyPotAnimationSystemPrefab,
           InGameSettingsPrefab, LevelCompleteDialogPrefab, EndGameManagerPrefab, AnimatedCharacterUIPrefab,
           PowerupShopPopup, AddButtonGraphic, WinStreakManagerPrefab, WinStreakAlternateManagerPrefab,
           MinWinStreakLevel, HintSystemEnabled, LowMovesValue, EnableTutorials, WaitForMatchesInPostGame, TileLayer,
           BackgroundImage, SkinUIForLevelDifficulty, RenderTextureBackground, UseGeneratedRenderTexture,
           LevelDifficultyCoinRewards, EndGameBurstCoinRewards)
};
}
