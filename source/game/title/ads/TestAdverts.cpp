/*
 * Shows a page that counts down and reports through the stored callback whether it was watched to
 * the end. The callback is also the busy mark: while it is set, no further advert counts as
 * loaded.
 */
#include "TestAdverts.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "services/Settings.h"

REGISTER_COMPONENT(TestAdverts)

void TestAdverts::OnCreated()
{
    _page->SetEnabled(false);
    if (Settings::Get("ads", "TestAdvert") != "1")
        return GetObject().Destroy();
    PravixAdsBase::OnCreated();
    GetObject().MakePersistent();
}

bool TestAdverts::_ShowAd(const Common::AddPacketStruct& adPacket)
{
    _callback = adPacket._Callback;
    _page->SetEnabled(true);
    _advert = StartRoutine(CountDown());
    return true;
}

Routine TestAdverts::CountDown()
{
    for (int left = _seconds; left > 0; --left)
    {
        _countdown->SetContent(std::to_string(left));
        co_await Seconds{1};
    }
    End(true);
}

void TestAdverts::Skip()
{
    // Otherwise the countdown would run on and could end a later advert.
    StopRoutine(_advert);
    End(false);
}

void TestAdverts::End(bool wasWatched)
{
    _page->SetEnabled(false);
    // Emptied before it is called, so it runs once and may itself ask for another advert.
    if (const Common::AdViewCallback callback = std::exchange(_callback, {}))
        callback("test", wasWatched);
}
