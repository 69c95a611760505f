/*
 * Gives store tests a new player, an open store and a record of the callbacks of a purchase. The
 * constructor opens the store with the game's own content; Sell points the asset folders to a
 * temporary copy with one product. Buy starts a purchase, lets a second of frames pass and leaves
 * the outcome in Heard. The destructor puts the asset folders back, since they are shared by the
 * whole process.
 */
#pragma once

#include "engine/core/AssetFolders.h"
#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/world/Template.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPManager.h"
#include "services/StandIn.h"

// A player in front of the store, which sells the game's own products unless a test writes others.
class StoreTest : public WorldTest
{
protected:
    StoreTest()
    {
        Preferences::DeleteAll();
        Open();
    }
    ~StoreTest() override
    {
        // Objects go before the templates, and the folder is switched back before the members, and
        // with them the temporary folder, are destroyed.
        World::Clear();
        Template::ForgetAll();
        AssetFolders::Set(_contentBefore, AssetFolders::GetBuilt());
    }

    // As the game does at its start.
    static void Open()
    {
        Object::Create(*Template::Find("boot/progression"));
        Object::Create(*Template::Find("boot/purchases"));
        Store().Initialize();
    }
    static Common::IAPManager& Store() { return *Common::IAPManager::Instance; }
    static Common::ProgressionHandler& Player() { return *Common::ProgressionHandler::Instance(); }

    static void WaitForStore()
    {
        for (int frame = 0; frame < 600 && !Store().IsInitialized(); ++frame)
            Step();
        ASSERT_TRUE(Store().IsInitialized());
    }
    void Sell(const std::string& payouts)
    {
        // Everything but the tables is linked to the real content. The tables folder is left out
        // because writing through a link would change the game's own file. A second call in one
        // test throws, as the links exist already.
        for (const auto& entry : std::filesystem::directory_iterator(_contentBefore))
            if (entry.path().filename() != "tables")
                std::filesystem::create_symlink(entry.path(), _content.GetPath() / entry.path().filename());
        _content.Write("tables/store.json",
                       R"({"Products": [{"Id": "thing", "Price": 4.99, "Payouts": [)" + payouts + "]}]}");
        AssetFolders::Set(_content.GetPath(), AssetFolders::GetBuilt());
    }

    // Callbacks that write down that they were called.
    Action<> Note(const std::string& word)
    {
        Action<> action;
        action.Add(&Store(), [this, word] { Heard += word + " "; });
        return action;
    }
    bool Buy(const std::string& product)
    {
        // Heard then tells of this purchase only, for example "bought " with the space that Note
        // adds. The result says whether the purchase began, not how it ended.
        Heard.clear();
        const bool isBegun = Store().PurchaseProduct(product, Note("bought"), Note("failed"), Note("deferred"));
        Step(60);
        return isBegun;
    }
    std::string Heard;

private:
    TemporaryFolder _content;
    std::filesystem::path _contentBefore = AssetFolders::GetContent();
};
