// Up to three people share two or three devices. They play, buy, take gifts, sign in and out, join the loyalty programme and
// delete their accounts, while orders are approved late, the network and the server fail, the clocks differ and the game is
// killed. The server may even forget them all. In the end everybody has what is his: no more, no less.

#include "CloudMix.h"
#include "Household.h"
#include "LoyaltyClub.h"
#include "PaidSeason.h"

#include "engine/interface/Canvas.h"
#include "engine/world/Phases.h"
#include "game/backend/CopyMark.h"
#include "game/backend/NakamaConstants.h"
#include "game/account/AppleHandler.h"
#include "game/account/FacebookHandler.h"
#include "game/loyalty/sweepstakes/SweepstakesRegistrar.h"
#include "game/shop/purchases/AwaitedOrders.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/title/account/ZQTAccountDeletionDialogController.h"
#include "game/title/cloud/VelmoraTalesMetaData.h"

using namespace Common;
using ZQ_Lumiscape::LMX;

namespace
{
// MarkChange writes the number that the household gives to a change, See reads it back after each
// frame, and LookAtServer finds it in the saved record. So a copy can be followed from device to
// device.
constexpr const char* CopyKey = "CURRENT_AREA_INDEX"; // a place in the record that tells which copy it is
constexpr const char* OtherMode = "BlockBlast";
// See takes its absence, on a device where a deletion was asked for, as the sign that the deletion
// went through.
constexpr const char* WishKey = "ACCEPTED_TOS"; // stays with the device, until a player deletes his account there
constexpr int Observer = 9;                     // a device on which nobody plays

// Tick sets this for a frame that is to be lost, so that the store is copied while the frame is
// still under way, and clears it right after.
std::function<void()> beforeStorage;
AT_START(Phases::Add(Phase::Drawing,
                     []
                     {
                         if (beforeStorage)
                             beforeStorage();
                     }));

// Runs the real game beside a model of it, the household. People act at random through the game,
// each act is told to the model, and See tells it after each frame what the device now holds.
// Whatever the two disagree on becomes one of the household's mistakes, and its story tells how it
// came about.
class SharedDevices : public CloudMix
{
protected:
    ~SharedDevices() override
    {
        // Both the hook and the listener outlive this object and would call into it.
        beforeStorage = nullptr;
        Log::SetListener(nullptr);
    }

    void LiveTogether()
    {
        _house = {};
        Log::SetListener(
            [this](const Log::Line& line)
            {
                // Warnings and errors stand indented in the story, below the act that led to them.
                if (line.How != Log::Level::Info)
                    _house.Story.push_back("    " + line.Text);
            });
        _accounts.clear();
        _deletions.clear();
        _appleUsers.clear();
        _knowsOwner.clear();
        _people = {"ann", "ben", "cid"};
        _people.resize(1 + Roll(3));
        const int devices = 2 + Roll(2);
        // About half of the devices keep the right time, the others run up to 29 minutes ahead.
        for (int device = 0; device < devices; ++device)
            ClocksAhead[device] = TimeSpan::FromMinutes(Roll(2) * Roll(30));

        // Stops at the first mistake, so that the story ends close to its cause.
        for (int life = 0; life < 10 && IsWell(); ++life)
        {
            Live(Roll(devices));
            LookAtServer();
            if (Roll(16) == 0 && IsEveryOwnerKnown())
                LoseAccounts();
        }
        // In the first round each device hands in what it still holds. Only in the second can a
        // device be expected to know what the others had, so the stricter comparisons wait for
        // isLast.
        for (const bool isLast : {false, true})
            for (int device = 0; device < devices && IsWell(); ++device)
                Settle(device, isLast);
        if (!IsWell())
            ADD_FAILURE() << fmt::format("{}\n{}", fmt::join(_house.Story, "\n"), fmt::join(_house.Mistakes, "\n"));
    }

private:
    std::vector<std::string> _people;
    // The keys are the server's user IDs. A lost account keeps its entry with an empty name, so
    // that it is never given to anybody again.
    std::map<std::string, std::string> _accounts;    // whose they are
    // An empty name stands for a guest who deleted his account.
    std::map<int, std::set<std::string>> _deletions; // who has asked for one, by device
    std::set<std::string> _appleUsers;               // whose accounts can be reached that way, too
    std::map<int, bool> _knowsOwner;                 // of its copy: what each device had stored in the end
    Household _house;
    // Taken by See when one frame is left, for Kill to go back to if that frame gets lost.
    Household _houseBefore; // the last frame
    int _device = 0;
    // Tick counts it down, and at 0 the game is dead: Tick does nothing more and the waiting loops
    // soon end. After any wait a method must look at it before it goes on.
    int _framesLeft = 0;
    bool _losesLastFrame = false;
    bool _isBroken = false;
    // While a level runs, nobody signs in or out, changes his name or deletes his account.
    Ref<Object> _level;
    PaidSeason _season;
    std::string _ordersSeen;
    int _lastAddress = 0; // of an e-mail

    bool IsWell() const { return _house.Mistakes.empty(); }
    void Say(const std::string& what)
    {
        _house.Story.push_back(fmt::format("{} device {}: {}", Clock::GetUtcNow().ToText(), _device, what));
    }
    static QuorvNakama::NakamaAuthenticator& Accounts() { return *World::First<QuorvNakama::NakamaAuthenticator>(); }

    // Who is signed in, or was when the network was lost; "" after he signed out.
    std::string GetPerson()
    {
        const AuthTypes type = Accounts().GetAuthType();
        if (type != AuthTypes::FACEBOOK && type != AuthTypes::APPLE)
            return "";
        const std::string account = Preferences::GetText(QuorvNakama::NakamaConstants::ThirdPartyUserKey);
        // The game may know a new account before LookAtServer does. SignIn gives the person's name
        // as the access token, so the token tells whose account it is.
        if (type == AuthTypes::FACEBOOK && !_accounts.contains(account) && FacebookHandler::IsLoggedIntoFacebook())
            KnowAccount(account, FacebookHandler::GetCurrentAccessToken());
        return NameOwner(account);
    }
    void KnowAccount(const std::string& account, const std::string& person)
    {
        // This holds for lost accounts too, whose name is empty: they stay nobody's.
        if (_accounts.contains(account))
            return;
        MissAccount(person); // he has only one
        _accounts[account] = person;
    }
    std::string NameOwner(const std::string& account) const
    {
        return _accounts.contains(account) ? _accounts.at(account) : "";
    }

    // One life of the game

    void Open(int device)
    {
        _device = device;
        Start(device);
        // The device must have its name before Boot starts the hub, as it signs in under it.
        KnowDevice();
        Object::Create(*Template::Find("boot/purchases"));
        PaidSeason::Start();
        See();
    }
    // The name depends on the number alone, so a device is the same to the server in each life,
    // and DemandThatADeviceOwnsIt can sign in as any of them.
    static std::string NameDevice(int device) { return fmt::format("the-device-number-{}", device); }
    void KnowDevice() { Secrets::Set("nakama.deviceId", NameDevice(_device)); }
    void Boot()
    {
        Tick();
        Object::Create("Facebook").Add<FacebookHandler>().Initialize();
        StandIn::Tell("apple", {"answer", "Supported", "yes"});
        // With two people, device 2 belongs to the first of them: 2 % 2 = 0. The answers have to
        // be there before the handler is initialized.
        StandIn::Tell("apple", {"answer", "Token", GetAppleUser()});
        Object::Create("Apple").Add<AppleHandler>().Initialize();
        IAPManager::Instance->Initialize();
        LMX::Initialize(LoyaltyServer::ClientId, "the-client-key", "the-player");
        LMX::StayLoggedIn();
        // Facebook may have been told to fail. Then the start goes on without it after ten frames.
        for (int frame = 0; frame < 10 && !FacebookHandler::IsInitialized(); ++frame)
            Tick();
        Finish(Hub().Initialize());
        PaidSeason::OpenMenu();
    }
    void Live(int device)
    {
        // Enough that opening can't use up the life. The real length follows.
        _framesLeft = 1000;
        Open(device);
        // From 5 to 154 frames, with those of the start among them, so a game can die before it is
        // fully up.
        _framesLeft = 5 + Roll(150);
        _losesLastFrame = Roll(3) == 0;
        Say("the game starts");
        _isBroken = false;
        if (Roll(3) == 0)
            BreakOrMend();
        if (Roll(6) == 0)
        {
            Say("Facebook doesn't answer");
            StandIn::Tell("facebook", {"fail"});
        }
        Boot();
        while (_framesLeft > 0)
        {
            Act();
            Tick();
        }
        Kill();
    }
    // A frame, and whatever it has changed. The game may be dead by then.
    void Tick()
    {
        if (_framesLeft <= 0)
            return;
        // True in the frame that brings the count from 1 to 0, if this life is to lose it.
        const bool isCut = --_framesLeft == 0 && _losesLastFrame;
        // The frame's later writes are missing from this copy, and Kill puts it in the place of
        // the store.
        if (isCut)
            beforeStorage = [this] { CopyStore(GetFolderOf(_device), GetFolderOf(_device) / "cut"); };
        // One frame in ten lasts three seconds, so that delays and time limits run out within a
        // short life.
        Frame(Roll(10) ? 0.05 : 3, true);
        beforeStorage = nullptr;
        See();
    }
    template <class T>
    void Finish(const Task<T>& task)
    {
        // It may also end because the game died or 600 frames went by, so the task needn't be done
        // afterwards.
        for (int frame = 0; frame < 600 && _framesLeft > 0 && !task.IsDone(); ++frame)
            Tick();
    }
    void See()
    {
        GetPerson(); // his account may be new
        // The deletion has emptied the store and the key with it. The model starts afresh, and the
        // key is put back at once, or else the next frame would see the same deletion again.
        const bool isDeleted = _deletions.contains(_device) && !Preferences::Has(WishKey);
        if (isDeleted)
        {
            _house.StartAfresh(_device);
            Preferences::SetInteger(WishKey, 0);
        }
        // Three cases: no value for a guest's copy, a name for a known owner, and an empty name
        // for an account that is nobody's or not known yet.
        std::optional<std::string> owner;
        if (!CopyMark::GetOwner().IsGuest())
            owner = NameOwner(CopyMark::GetAccount());
        _house.SeeCopy(_device, Preferences::GetInteger(CopyKey), owner, !GetPerson().empty());
        if (_framesLeft == 1 && _losesLastFrame)
            _houseBefore = _house;
        // The store's file is read only when the game's own list has changed. The exchange keeps
        // the new text for the next look.
        if (std::exchange(_ordersSeen, GetOrdersAsText()) != GetOrdersAsText())
            NoteOrders();
        const bool hasMore = _house.SeeLevelsOfOther(_device, Player().GetLevelsCompleted(OtherMode));
        // SeeOrders stands first because it must run in any case; after a true hasMore it would be
        // skipped. What has newly come in gives the copy a new number.
        if (_house.SeeOrders(_device, GetOrdersAsText(), GetOrders()) || hasMore)
            MarkChange(true);
        _house.SeeThing(_device, LMX::GetMember());
        _house.SeeThing(_device, Preferences::GetText(SweepstakesRegistrar::REGISTRATION_TOKEN));
    }
    void NoteOrders()
    {
        // This ties the store's transaction to the request that Buy told the household about, and
        // so to whoever asked for it.
        for (const PaidSeason::Order& order : PaidSeason::ReadOrders())
            _house.Await(order.TransactionId, order.Request);
    }
    void MarkChange(bool isOnlyPaid = false)
    {
        // Call it after the change, not before: the levels and orders are read here and go to the
        // household together with the new number.
        Preferences::SetInteger(CopyKey, _house.Change(_device, GetLevels(), Player().GetLevelsCompleted(OtherMode),
                                                       GetOrdersAsText(), isOnlyPaid));
    }
    static std::string GetOrdersAsText() { return Preferences::GetText(PaidOrders::PAID_ORDERS); }
    static std::vector<PaidOrder> GetOrders()
    {
        std::vector<PaidOrder> orders;
        Json::Read(GetOrdersAsText(), orders);
        return orders;
    }

    void Kill()
    {
        // Clearing the world must not turn back the time, so it is read before and set again
        // after.
        const DateTime now = Clock::GetUtcNow();
        _knowsOwner[_device] = !CopyMark::GetOwner().IsGuest();
        World::Clear();
        Clock::SetUtc(now);
        Say(_losesLastFrame ? "the game is killed in the middle of a frame" : "the game is killed");
        if (!_losesLastFrame)
            return;
        // The store goes back to the middle of the last frame. Only then can the owner's mark be
        // read again, and the model return to the frame before, corrected by the copy and the
        // orders that did get stored.
        CopyStore(GetFolderOf(_device) / "cut", GetFolderOf(_device));
        Preferences::Open(GetFolderOf(_device));
        _knowsOwner[_device] = !CopyMark::GetOwner().IsGuest();
        _house.Return(_device, _houseBefore, Preferences::GetInteger(CopyKey), GetOrders());
    }
    static void CopyStore(const std::filesystem::path& from, const std::filesystem::path& to)
    {
        std::filesystem::create_directories(to);
        for (const char* file : {"preferences.db", "preferences.copy.db"})
            for (const char* part : {"", "-wal", "-shm"})
            {
                // Removed even if there is nothing to copy: a log left from an earlier cut must
                // not lie beside another database.
                std::filesystem::remove(to / (std::string(file) + part));
                const auto source = from / (std::string(file) + part);
                // SQLite builds its shared-memory file anew from the log, so that one is left out.
                if (part != std::string("-shm") && std::filesystem::exists(source))
                    std::filesystem::copy_file(source, to / source.filename());
            }
    }

    // What people do

    void Act()
    {
        // Eighteen of the forty numbers do something, and in the other frames the game is left to
        // itself. Winning and buying have two numbers each, while a deletion comes about once in
        // 120 frames.
        switch (Roll(40))
        {
        case 0:
        case 1: return WinLevel();
        case 2: return WinOther();
        case 3:
        case 4: return Buy(PaidSeason::Products[Roll(std::size(PaidSeason::Products))]);
        case 5: return TakeGifts();
        case 6: return BeginOrEndLevel();
        case 7: return SignIn(_people[Roll(_people.size())]);
        case 8: return SignOut();
        case 9: return BreakOrMend();
        case 10: return Decide(Roll(3) > 0);
        case 11: return Roll(3) ? (void)0 : DeleteAccount();
        case 12: return Rename();
        case 13: return SignInWithApple();
        case 14: return SpendCoins();
        case 15: return JoinOrLeaveClub();
        case 16: return EnterDraws();
        case 17: return TellClub();
        default: return;
        }
    }
    void BreakOrMend()
    {
        // What works gets broken. What is broken is mended half of the time and else broken once
        // more, perhaps in another way.
        _isBroken = !_isBroken || Roll(2);
        Say(_isBroken ? Break() : Mend());
    }
    void WinLevel()
    {
        PaidSeason::WinLevel();
        MarkChange();
        Say(fmt::format("wins level {}: copy {}", GetLevels(), _house.At(_device).Copy));
        // After one win in four nothing is saved here, which can leave the device ahead of its
        // account.
        if (Roll(4))
            Save();
    }
    void WinOther()
    {
        Player().SetLevelsCompleted(OtherMode, Player().GetLevelsCompleted(OtherMode) + 1);
        MarkChange(true); // whichever copy holds gets it, as what was paid
        Say(fmt::format("wins a level of another game: copy {}", _house.At(_device).Copy));
    }
    void TakeGifts()
    {
        PaidSeason::TakeGifts();
        MarkChange();
        Say(fmt::format("takes all gifts: copy {}", _house.At(_device).Copy));
        Save();
    }
    // The store may take longer than he stays.
    void Buy(const std::string& product)
    {
        // One payment in three is put off until somebody decides, one in six is refused, and one
        // in three may take up to 59 seconds, which is often longer than the game lives.
        const bool isLate = Roll(3) == 0;
        StandIn::Tell("store", {"answer", "payment", isLate ? "defer" : "now"});
        if (Roll(6) == 0)
            StandIn::Tell("store", {"refuse", "2"});
        StandIn::Tell("store", {"delay", Roll(3) ? "0.2" : std::to_string(Roll(60))});
        const bool isAsked = IAPManager::Instance->PurchaseProduct(product, {}, {}, {});
        // The odd answers were for this purchase only. The next one starts from the usual ones.
        StandIn::Tell("store", {"ok"});
        StandIn::Tell("store", {"delay", "0.2"});
        if (!isAsked)
            return;
        std::vector<AwaitedOrder> orders;
        Json::Read(Preferences::GetText("AWAITED_ORDERS"), orders);
        // The order just asked for is the last in the list. Its request is the only link between
        // this person and what the store may deliver much later.
        _house.Ask(_device, orders.back().Request, product);
        // Six short frames are 0.3 seconds, a little more than the usual delay of 0.2, so a common
        // purchase arrives while he is still here.
        for (int frame = 0; frame < 6; ++frame)
            Tick();
    }
    void SpendCoins()
    {
        if (!PaidSeason::SpendCoins())
            return;
        MarkChange();
        Say(fmt::format("spends coins: copy {}", _house.At(_device).Copy));
    }
    // A number is never used twice, here or in the club, so no two entries share an address.
    void EnterDraws() { SweepstakesRegistrar::RegisterEmail(fmt::format("address{}@example.com", ++_lastAddress)); }
    void TellClub()
    {
        static const std::vector<std::string> answers = {"ok", "lost", "fail", "401"};
        // Whatever the answer to a booking of points is, Compare later wants exactly 100 points
        // for each pouch.
        StandIn::Tell("loyalty", {"answer", "loyalty-bucket-adjustment", answers[Roll(answers.size())]});
    }
    void JoinOrLeaveClub()
    {
        if (LMX::IsLoggedIn() && Roll(2))
        {
            Say("leaves the loyalty programme");
            return LMX::Disconnect();
        }
        if (LMX::IsLoggedIn() || LMX::IsReconnecting())
            return;
        Say("joins the loyalty programme");
        // The code must be the one that is handed in below.
        StandIn::Tell("loyalty", {"answer", "code", "ABC123"});
        const std::string email = fmt::format("member{}@example.com", ++_lastAddress);
        LMX::TryToCreateAccount_Lite("Ann", "Wren", email, "1990-05-17", true, {});
        for (int frame = 0; frame < 30 && !LMX::WaitingForEmailAuth(); ++frame)
            Tick();
        LMX::SubmitOtpSecret("ABC123", {});
    }
    void Decide(bool agrees)
    {
        Say(agrees ? "all orders are approved" : "all orders are refused");
        StandIn::Tell("store", {"answer", "approval", agrees ? "yes" : "no"});
        Tick();
        // The decision holds for one frame. Orders put off after it wait for the next one.
        StandIn::Tell("store", {"answer", "approval", "later"});
    }
    void Rename()
    {
        if (!_level)
            Finish(Hub().ChangeUsername(fmt::format("Player {}", Roll(100000))));
    }
    void DeleteAccount()
    {
        using Dialog = ZQTAccountDeletionDialogController;
        if (_level || !Hub().IsOnline())
            return;
        // The key must be there before _deletions names this device, or else See would think the
        // deletion done. If the life ends in the frame that follows, nothing has been asked for
        // yet, and nothing is noted.
        Preferences::SetInteger(WishKey, 1);
        Tick();
        if (_framesLeft <= 0)
            return;
        const std::string person = Accounts().IsGuest() ? "" : GetPerson();
        _deletions[_device].insert(person); // nobody else's account may go
        _appleUsers.clear();                // until the server has been asked
        Say("the player deletes the account");
        Dialog::SetStatus(Dialog::DeletionStatus::IN_PROGRESS);
        Accounts().SetAuthStatus(AuthStatus::DELETING);
        // No save that is still waiting may reach the account while it goes.
        Hub().CloudIOService->CancelSaveTasks();
        Finish(Accounts().DeleteAccount());
        // If the game died, the server may have deleted the account all the same. See and
        // LookAtServer find that out later.
        if (_framesLeft <= 0 || Dialog::GetStatus() != Dialog::DeletionStatus::SUCCESS)
            return;
        DemandThatADeviceOwnsIt(person);
        Dialog::StartAfresh();
        // The device signs in under the same name again, so it has to be set before the hub
        // starts.
        KnowDevice();
        Hub().Reset();
        // Tells the model of the empty store before the hub brings anything new into it.
        See();
        Say("the account is deleted");
        Finish(Hub().Initialize());
        PaidSeason::OpenMenu();
    }
    // Else his account has outlived his wish, and nobody could ever delete it.
    void DemandThatADeviceOwnsIt(const std::string& person)
    {
        const auto server = GameServer::Connect();
        const std::string account = FindAccount(server->SignInWithFacebook(person, false, false));
        // No account under this name means that it is gone, as he wished. Otherwise one of the
        // devices must get into the same account by its own name.
        bool isOwned = account.empty();
        for (int device = 0; device < 3 && !isOwned; ++device)
            isOwned = FindAccount(server->SignInWithDevice(NameDevice(device), false)) == account;
        // With a broken network an entry may fail for that reason alone, and proves nothing.
        if (!isOwned && !_isBroken)
            _house.Demand(person + " has deleted an account that is still there, and no device's own");
    }
    std::string FindAccount(const Task<ServerSession>& entry) // "" when nobody is let in
    {
        // Plain frames instead of Tick: the question is the test's own and takes nothing from the
        // game's life.
        for (int frame = 0; frame < 10 && !entry.IsDone(); ++frame)
            Frame(0.05, true);
        return entry.IsDone() && !entry.HasFailed() ? entry.GetResult().UserId : "";
    }
    // While one runs, nothing is taken over.
    void BeginOrEndLevel()
    {
        if (_level)
            return _level->Destroy();
        _level = &Object::Create("Level");
        auto& scenes = _level->Add<LoadingManager>();
        // The scene counts as a game mode because it is listed here, and making it the active one
        // puts the game into a level.
        Json::Read(R"({"_gameModeScenes": ["Level"]})", scenes);
        scenes.SetActiveScene("Level");
    }
    void SignIn(const std::string& person)
    {
        // Somebody who is on Facebook already has to sign out first, unless the game still treats
        // him as a guest.
        const bool mayLogIn = !FacebookHandler::CanLogOut() || Accounts().IsGuest();
        if (!mayLogIn || _level)
            return;
        if (_house.At(_device).Player.empty())
            SeeWhoIsLinked();
        const std::string linked = NameOwner(CopyMark::GetAccount());
        // If the server linked this copy to Ann and the answer got lost, the game still shows a
        // guest when Ben signs in. The copy is claimed for Ann first, so that the model doesn't
        // expect it to become Ben's.
        if (_house.At(_device).Player.empty() && !linked.empty() && linked != person)
            _house.Claim(_device, linked);
        Say(person + " signs in");
        // The person's name serves as the token, which GetPerson relies on.
        StandIn::Tell("facebook", {"answer", "Token", person});
        Finish(FacebookHandler::HandleLogin());
        SayWhoIsHere();
        PaidSeason::OpenMenu();
    }
    // Apple knows one person on each device. He adds it to his account before he signs in with it alone.
    std::string GetAppleUser() const { return _people[static_cast<std::size_t>(_device) % _people.size()]; }
    void SignInWithApple()
    {
        const std::string user = GetAppleUser();
        const std::string present = GetPerson();
        // Either he is signed in and adds Apple to his account, or nobody is here and his account
        // is known to have Apple already. With somebody else signed in he has to wait.
        const bool isWanted = present == user ? !Accounts().IsGuest() : present.empty() && _appleUsers.contains(user);
        if (_level || !isWanted || AppleHandler::Instance->IsAuthenticating() || !Hub().IsOnline())
            return;
        Say(user + " signs in with Apple");
        AppleHandler::Instance->SignInWithApple();
        for (int frame = 0; frame < 600 && _framesLeft > 0 && AppleHandler::Instance->IsAuthenticating(); ++frame)
            Tick();
        SayWhoIsHere();
        PaidSeason::OpenMenu();
    }
    // The server may have linked a guest's account though the game heard nothing of it: then the copy isn't a guest's.
    void SeeWhoIsLinked()
    {
        const auto server = GameServer::Connect();
        for (const std::string& person : _people)
        {
            const Task<ServerSession> entry = server->SignInWithFacebook(person, false, false);
            for (int frame = 0; frame < 10 && !entry.IsDone(); ++frame)
            {
                // The game lives on while the server answers, so See has to follow each of these
                // frames, though they don't count.
                Frame(0.05, true);
                See();
            }
            if (entry.IsDone() && !entry.HasFailed())
                KnowAccount(entry.GetResult().UserId, person);
        }
        // Once more, now that _accounts may name the owner to whom the copy's mark points.
        See();
    }
    void SignOut()
    {
        const bool hasFacebook = FacebookHandler::CanLogOut();
        if (_level || (!hasFacebook && Accounts().GetAuthType() != AuthTypes::APPLE))
            return;
        Say("the player signs out");
        // Facebook signs out through its own handler, and an account reached by Apple alone
        // through the authenticator.
        Finish(hasFacebook ? FacebookHandler::HandleLogout() : Accounts().LogOutOfThirdPartyServiceAsync());
        SayWhoIsHere();
    }

    void SayWhoIsHere()
    {
        if (_framesLeft > 0)
            Say(GetPerson().empty() ? "nobody is signed in" : GetPerson() + " is signed in");
    }

    // What is left

    void LookAtServer()
    {
        // Looks from a device of its own, so that the players' devices stay as they are.
        TakeUp(Observer);
        const auto server = GameServer::Connect();
        for (const std::string& person : _people)
        {
            const Task<ServerSession> entry = server->SignInWithFacebook(person, false, false);
            Await(entry);
            // A refused entry counts as a lost account, so this needs a server that answers.
            if (!entry.IsDone() || entry.HasFailed())
            {
                MissAccount(person);
                continue;
            }
            const ServerSession session = entry.GetResult();
            KnowAccount(session.UserId, person);
            const Task<ServerSession> apple = server->SignInWithApple(person, false);
            Await(apple);
            const bool hasApple = apple.IsDone() && !apple.HasFailed();
            // Both ways in must lead to the same account, or his things would depend on the button
            // he presses.
            if (hasApple && apple.GetResult().UserId != session.UserId)
                _house.Demand(person + " has two accounts");
            hasApple ? (void)_appleUsers.insert(person) : (void)_appleUsers.erase(person);
            const auto reading = server->ReadStorage(session, {{"stats", "metadata", session.UserId}});
            Await(reading);
            // An account without a record has saved nothing yet, which is no mistake.
            if (reading.GetResult().empty())
                continue;
            const auto record = VelmoraTalesMetaData::FromJson(reading.GetResult().front().Value);
            // A record that can't be read counts as copy 0.
            _house.SeeAccount(person, record ? record->CurrentAreaIndex : 0);
        }
    }

    void MissAccount(const std::string& person)
    {
        _appleUsers.erase(person);
        bool wasThere = false;
        for (auto& [account, owner] : _accounts)
            if (owner == person)
            {
                owner.clear();
                wasThere = true;
            }
        // He never had an account that was seen, so there is nothing to miss.
        if (!wasThere)
            return;
        // A wish on any of the devices is enough, since the account is the same from all of them.
        if (std::ranges::none_of(_deletions, [&](const auto& wishes) { return wishes.second.contains(person); }))
            _house.Demand(person + "'s account is gone");
        _house.LoseAccount(person, true);
    }
    // Where the server alone knows whose a device's copy is, it can't be told after a loss.
    bool IsEveryOwnerKnown()
    {
        // A device passes if its copy bore an owner's mark when it last stopped, or if the model
        // holds the copy for a guest's.
        return std::ranges::all_of(_knowsOwner, [this](const auto& device)
                                   { return device.second || _house.IsGuests(_house.At(device.first).Copy); });
    }
    void LoseAccounts()
    {
        Say("the server forgets everybody");
        ForgetAccounts();
        _appleUsers.clear();
        for (auto& [account, person] : _accounts)
            if (!person.empty())
                _house.LoseAccount(std::exchange(person, ""), false);
    }

    // Everything works and gets its time, and everybody who was here comes back.
    void Settle(int device, bool isLast)
    {
        // Far more frames than are needed here, so the game can't die while it settles.
        _framesLeft = 100000;
        Open(device);
        Say("everything works, and gets its time");
        StandIn::Tell("store", {"answer", "approval", "yes"});
        Boot();
        // A list of its own, because signing in below can change the visitors.
        std::vector<std::string> visitors;
        for (const std::string& person : _house.At(device).Visitors)
            if (std::ranges::count(_people, person) > 0)
                visitors.push_back(person);
        Rest();
        // Nobody has ever signed in here, so the copy is compared as a guest's.
        if (visitors.empty())
            Compare("", isLast);
        for (const std::string& person : visitors)
        {
            if (GetPerson() != person)
                SignOut();
            SignIn(person);
            Rest();
            const std::string player = GetPerson().empty() ? "nobody" : _house.At(device).Player;
            // The game and the model must both find him here: the game may show his name over a
            // copy that the model holds for another's.
            if (GetPerson() != person || player != person)
                _house.Demand(fmt::format("{} signs in on device {}, and {} is there", person, device, player));
            Compare(person, isLast);
        }
        NoteOrders();
        for (const PaidSeason::Order& order : PaidSeason::ReadOrders())
            if (isLast && order.IsOpen() && !_house.IsAnyones(order.TransactionId))
                _house.Demand(fmt::format("{} on device {} is paid, and nobody has got it", order.ProductId, device));
        LookAtServer();
    }
    void Rest()
    {
        // The second save takes along what came in after the first. Together with the frames below
        // that makes sixty, or at least three seconds.
        for (int round = 0; round < 2; ++round)
        {
            for (int frame = 0; frame < 20; ++frame)
                Tick();
            Save();
        }
        for (int frame = 0; frame < 20; ++frame)
            Tick();
    }
    void Compare(const std::string& person, bool isLast)
    {
        const auto demand = [&](const std::string& mistake)
        {
            if (!mistake.empty())
                _house.Demand(
                    fmt::format("{} on device {}: {}", person.empty() ? "the guest" : person, _device, mistake));
        };
        std::vector<std::string> products;
        for (const PaidOrder& order : GetOrders())
            products.push_back(order.ProductId);
        // The belongings are reckoned from the orders that the game itself lists. Whether that
        // list is right is a question for FindWrongOrder.
        demand(PaidSeason::FindMistake(products));
        std::set<std::string> things;
        // Without a value the household can't tell the number, and nothing is compared. Two
        // pouches must have brought 200 points.
        if (const auto pouches = _house.CountPaid(_device, person, "member_pouch", things))
            if (const int points = LoyaltyClub::CountPoints(things); points != 100 * *pouches)
                demand(fmt::format("{} points for {} pouches", points, *pouches));
        if (!isLast)
            return;
        demand(_house.FindWrongOrder(_device, GetOrders()));
        // These levels belong to the copy that won, so they must match exactly. A guest has no
        // other device to compare with.
        if (!person.empty() && GetLevels() != _house.GetMostLevels(person))
            demand(fmt::format("{} levels instead of {}", GetLevels(), _house.GetMostLevels(person)));
        const int others = Player().GetLevelsCompleted(OtherMode);
        // More is allowed here, since these levels are kept by whichever copy holds, even when
        // they were won on another one.
        if (!person.empty() && others < _house.GetMostOfOther(person))
            demand(fmt::format("{} levels of another game instead of {}", others, _house.GetMostOfOther(person)));
    }
};
}

ON_EACH_SERVER(SharedDevices);

TEST_P(SharedDevices, EverybodyFindsWhatIsHis)
{
    // LiveTogether empties the household and the tables of accounts when it begins, so it can run
    // several times on one object.
    Mix(3, [this] { LiveTogether(); });
}
