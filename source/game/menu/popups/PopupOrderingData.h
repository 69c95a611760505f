#pragma once

#include "engine/core/DateTime.h"
#include "game/common/config/RemoteReader.h"

#include <string>
#include <vector>

namespace Common
{
// In which order the main menu's popups show, and how far down the list one visit may go.
struct PopupOrderingData : ABTesting_Base::ABTestCommonInfo
{
    std::string DataType = "PopupOrderingData";
    bool UseRemote = true;
    std::vector<std::string> PopupKeysInOrder;
    std::vector<std::string> PopupCutoffs; // where the first, second ... visit of a day stops
    int MinPopupsForCutoff = 5;
    std::string DayRolloverTime = "7:00 AM"; // UTC
    FIELDS_OF(ABTestCommonInfo, DataType, UseRemote, PopupKeysInOrder, PopupCutoffs, MinPopupsForCutoff,
              DayRolloverTime)

    // The next moment, from now on, at which a day begins. A time that can't be read counts as 7:00 AM.
    DateTime GetNextDayRolloverTimeFormatted(DateTime now) const;
};

// Lets the studio change the order from afar.
class PopupOrderingDataRemoteConfig : public RemoteReader<PopupOrderingDataRemoteConfig>
{
public:
    static inline const std::string POPUP_ORDERING_DATA_KEY = "POPUP_ORDERING_DATA";

    void RefreshConfig() override;

    bool HasUpdateFromRemote() const { return _hasUpdateFromRemote; }
    const std::optional<PopupOrderingData>& GetConfig(); // which is then no news any more

private:
    std::optional<PopupOrderingData> _config;
    std::string _lastConfigHash;
    bool _hasUpdateFromRemote = false;
};
}
