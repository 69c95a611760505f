#pragma once

#include "game/common/ads/PravixAdsBase.h"

class Canvas;
class Text;

// Adverts for those who work on the game: a page that counts down. It is there only when the game is started with
// VELMORA_ADS_TESTADVERT=1; otherwise the game has none.
class TestAdverts : public Common::PravixAdsBase
{
public:
    void Skip(); // and get nothing for it

    void OnCreated() override;

protected:
    void _InitalizeAdsService(const std::string&, const std::string&) override {}
    void _ShutdownAdsService() override {}
    bool _HasAdLoaded(const std::string&) override { return !_callback; }
    bool _ShowAd(const Common::AddPacketStruct& adPacket) override;

private:
    Ref<Canvas> _page;
    Ref<Text> _countdown;
    int _seconds = 5;

    Common::AdViewCallback _callback; // while an advert shows
    RoutineHandle _advert;

    Routine CountDown();
    void End(bool wasWatched);

    FIELDS(_page, _countdown, _seconds)
    OPERATIONS(Skip)
};
