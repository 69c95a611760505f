// The game may end at any moment of a purchase, and the network with it: afterwards the player has paid and owns, or
// neither.

#include "KilledSessions.h"

#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "engine/world/Template.h"
#include "engine/world/World.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPManager.h"
#include "services/Device.h"

#include <gtest/gtest.h>

#include <fstream>
#include <random>
#include <sstream>

namespace
{
// One start of the game, in a process of its own. It says when it begins to buy and when it is done.
class Session
{
public:
    Session(const std::filesystem::path& folder, unsigned seed) : _luck(seed)
    {
        World::Clear();
        Preferences::Open(folder);
        Object::Create(*Template::Find("boot/progression"));
        Object::Create(*Template::Find("boot/purchases"));
        Store().Initialize();
        Step(120); // what was left open is finished
    }

    // What the orders on the store's side are worth must be what the player owns.
    std::string FindMistake() const
    {
        std::ifstream file(Preferences::GetFolder() + "/services/store.data");
        std::ostringstream text;
        text << file.rdbuf();
        int coins = StartingCoins;
        bool hasOffer = false;
        std::istringstream lines(text.str());
        for (std::string line, product; std::getline(lines, line);)
        {
            if (line.find("ProductId") != std::string::npos)
                product = line;
            if (line.find("\"Pending\"") != std::string::npos)
                return "an order is still open";
            if (line.find("\"Confirmed\"") == std::string::npos)
                continue;
            const bool isOffer = product.find("offer_welcome") != std::string::npos;
            hasOffer |= isOffer;
            coins += isOffer ? 3000 : 1000;
        }
        const Common::ProgressionHandler& player = *Common::ProgressionHandler::Instance();
        if (player.GetNumCoins() != coins)
            return fmt::format("the player has {} coins and paid for {}", player.GetNumCoins(), coins);
        if (player.GetOneTimePurchasesHashSet().contains("offer_welcome") != hasOffer)
            return "the offer is not counted as bought";
        return "";
    }

    void Buy()
    {
        Store().PurchaseProduct(Draw(4) ? "coins_pouch" : "offer_welcome", {}, {}, {});
        for (int frame = 0; frame < 60; ++frame)
        {
            if (Draw(15) == 0)
                Device::SetOnline(!Device::IsOnline());
            Step(1);
        }
    }

private:
    static constexpr int StartingCoins = 1000;
    std::minstd_rand _luck;

    int Draw(int below) { return static_cast<int>(_luck() % static_cast<unsigned>(below)); }
    static Common::IAPManager& Store() { return *Common::IAPManager::Instance; }
    static void Step(int frames)
    {
        for (int frame = 0; frame < frames; ++frame)
            World::Frame(1.0 / 60);
    }
};
}

TEST(KilledPurchaseTest, LeavesThePlayerWithGoodsOrMoney)
{
    KilledSessions::Run(
        "VELMORA_KILLED_PURCHASES",
        [](const std::filesystem::path& folder, unsigned seed) { return std::make_unique<Session>(folder, seed); },
        [](Session& session) { session.Buy(); });
}
