#pragma once

#include "RemoteConfigInterface.h"
#include "RemoteReader.h"

// One change to the moves of some levels: those listed, or else those from `from` to `to`. Levels count from 1; -1 in the
// list means all.
struct LevelOverrideDesc
{
    int from = -1;
    int to = -1;
    std::vector<int> level;
    int move_percent = 100;
    int move_adjust = 0;

    bool AppliesTo(int number) const;
    FIELDS(from, to, level, move_percent, move_adjust)
};

struct LevelOverrideInfoEx_2 : ABTesting_Base::ABTestCommonInfo
{
    std::string ex_version;
    std::vector<LevelOverrideDesc> _data;
    int balance_version = 1;
    FIELDS_OF(ABTestCommonInfo, ex_version, _data, balance_version)
};

// Makes match-3 levels easier or harder from afar.
class ABTesting_LevelData : public RemoteReader<ABTesting_LevelData>, public RemoteConfigInterface
{
public:
    std::optional<LevelOverrideInfoEx_2> LevelOverrideData;

    // LevelIndex counts from 0.
    static int AdjustMoveCount(int LevelIndex, int DefaultMoveCount);
    static int GetBalanceVersion();

    using RemoteReader::MarkForRefresh;
    void MarkForRefresh(eRefreshSource) override { MarkForRefresh(); }

    void RefreshConfig() override;
};
