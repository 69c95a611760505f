#pragma once

#include "game/shop/purchases/PaidOrders.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

// The family tree of all copies of players' data: each change makes a new copy out of the present one. Copy 0 is what a
// new player has.
class CopyTree
{
public:
    struct Copy
    {
        int Before = 0;
        std::string Owner; // "" while it is a guest's
        int Levels = 0;
        int LevelsOfOther = 0;   // of another mode: whichever copy holds, the higher number does
        bool IsOnlyPaid = false; // by an order; whichever copy holds, its goods are paid into that
        bool IsGivenUp = false;  // deleted with the device's data, and perhaps nowhere else
        bool IsDeleted = false;  // with the account that held it: a game begun anew may take its place
    };

    bool HasLostAccount = false; // then copy 0 may be later than the others
    int LatestForgotten = 0;     // when the server forgot everybody: of two that are as far, the first to return holds

    int Add(const Copy& copy)
    {
        _copies.push_back(copy);
        return GetLatest();
    }
    int GetLatest() const { return static_cast<int>(_copies.size()) - 1; }
    const Copy& operator[](int copy) const { return _copies.at(static_cast<std::size_t>(copy)); }

    void Adopt(int copy, const std::string& owner)
    {
        for (; copy != 0 && (*this)[copy].Owner.empty(); copy = (*this)[copy].Before)
            _copies[static_cast<std::size_t>(copy)].Owner = owner;
    }
    void Disown(int copy, const std::string& owner)
    {
        for (; copy != 0; copy = (*this)[copy].Before)
            if ((*this)[copy].Owner == owner)
                _copies[static_cast<std::size_t>(copy)].Owner.clear();
    }
    bool IsGuests(int copy) const // with all that it came from
    {
        while (copy != 0 && (*this)[copy].Owner.empty())
            copy = (*this)[copy].Before;
        return copy == 0;
    }
    void Forget(int copy) { _copies[static_cast<std::size_t>(copy)] = {}; } // it was never stored
    void GiveUp(int copy, bool isGivenUp)                                   // with all that it came from
    {
        for (; copy != 0; copy = (*this)[copy].Before)
            _copies[static_cast<std::size_t>(copy)].IsGivenUp = isGivenUp;
    }
    void Delete(int copy, bool isDeleted) // with all that it came from
    {
        for (; copy != 0; copy = (*this)[copy].Before)
            _copies[static_cast<std::size_t>(copy)].IsDeleted = isDeleted;
    }
    bool CameFrom(int copy, int origin) const
    {
        while (copy > origin)
            copy = (*this)[copy].Before;
        return copy == origin;
    }

    // Nothing is when the next copy has it all, or when both had changed and it is as far.
    std::string FindLoss(int former, int next) const
    {
        if (CameFrom(next, former))
            return "";
        const Copy& lost = (*this)[former];
        const Copy& held = (*this)[next];
        if (held.Levels < lost.Levels)
            return fmt::format("{} levels are lost: copy {} made way for {}", lost.Levels - held.Levels, former, next);
        int changed = former;
        while (changed > next && (*this)[changed].IsOnlyPaid)
            changed = (*this)[changed].Before;
        if (changed == next)
            return "";
        // A guest's makes way for an account that is as far; so does any for one that was begun anew since.
        const bool mayBeBehind = lost.Owner.empty() || (next == 0 && HasLostAccount) || former <= LatestForgotten;
        return CameFrom(former, next) && !mayBeBehind
                   ? fmt::format("a change is lost: copy {} made way for {}, which it came from", former, next)
                   : "";
    }
    int GetMost(int Copy::*levels, const std::string& owner, bool mayBeGivenUp = false) const
    {
        int most = 0;
        for (const Copy& copy : _copies)
            if (copy.Owner == owner && (mayBeGivenUp || !copy.IsGivenUp))
                most = std::max(most, copy.*levels);
        return most;
    }

private:
    std::vector<Copy> _copies = {{}};
};

// People who share devices, and what is whose: it follows from all that was seen on the devices and in the accounts. What
// breaks the rules is noted as a mistake.
class Household
{
public:
    struct Home // one device
    {
        int Copy = 0;
        std::string Player;              // whose the copy is; "" while it is a guest's
        std::string Claimant;            // to whom the server has linked the guest's account unheard
        std::map<std::string, int> Kept; // copies of those whose place somebody else has taken
        std::set<std::string> Visitors;  // all who have ever played here
    };

    std::vector<std::string> Story;
    std::vector<std::string> Mistakes;

    const Home& At(int device) { return _homes[device]; }
    int GetMostLevels(const std::string& person) const { return _copies.GetMost(&CopyTree::Copy::Levels, person); }
    int GetMostOfOther(const std::string& person) const
    {
        return _copies.GetMost(&CopyTree::Copy::LevelsOfOther, person);
    }
    bool IsGuests(int copy) const { return _copies.IsGuests(copy); }

    // The copy that the device holds from now on.
    int Change(int device, int levels, int levelsOfOther, const std::string& orders, bool isOnlyPaid)
    {
        Home& home = _homes[device];
        home.Copy = _copies.Add({home.Copy, home.Player, levels, levelsOfOther, isOnlyPaid});
        _paidIn[home.Copy] = orders;
        return home.Copy;
    }
    // The server has linked the guest's account to this player, though the device heard nothing of it.
    void Claim(int device, const std::string& player)
    {
        Home& home = _homes[device];
        Adopt(device, home.Copy, player);
        home.Kept[player] = home.Copy;
        home.Claimant = player;
    }

    // The copy is of an account, whose owner is "" unless somebody signs in to it. None when the device takes it for a
    // guest's. One who hasn't signed in has no claim to a copy that waits for its player: his own makes way for it, and waits
    // for the next newcomer whose account has none, once he has won or bought something.
    void SeeCopy(int device, int copy, const std::optional<std::string>& ownerOfAccount, bool hasSignedIn)
    {
        Home& home = _homes[device];
        const int former = std::exchange(home.Copy, copy);
        _copies.GiveUp(copy, false);
        std::string player = ownerOfAccount ? _copies[copy].Owner : "";
        if (ownerOfAccount && player.empty())
            player = !ownerOfAccount->empty() ? *ownerOfAccount : _copies.CameFrom(copy, former) ? home.Player : "";
        const bool isStranger =
            home.Player.empty() && !hasSignedIn && home.Kept.contains(player) && home.Claimant != player;
        if (copy != former)
        {
            Story.push_back(fmt::format("  device {}: copy {} makes way for {}", device, former, copy));
            const std::string& owner = _copies[former].Owner;
            const bool isGuests = home.Player.empty() && !isStranger && (owner.empty() || owner == player);
            if (isGuests || home.Player == player)
                MakeWay(former, copy);
        }
        if (player == home.Player)
            return;
        Story.push_back(fmt::format("  device {}: copy {} is {}'s", device, copy, NameOf(player)));
        const bool isNewcomer =
            !player.empty() && !home.Player.empty() && !home.Kept.contains(player) && !_onServer.contains(player);
        if (!home.Player.empty())
            home.Kept[home.Player] = former;
        else if (isStranger && (_copies[former].Levels + _copies[former].LevelsOfOther > 0 || HasOrders(device, "")))
        {
            std::string stranger = Stranger;
            while (home.Kept.contains(stranger))
                stranger += '+';
            home.Kept[stranger] = former;
            Rename(device, "", stranger);
        }
        else
            Adopt(device, isStranger ? 0 : former, player);
        const auto left = home.Kept.lower_bound(Stranger);
        if (isNewcomer && left != home.Kept.end() && IsStranger(left->first))
        {
            Demand(_copies.FindLoss(left->second, copy));
            _copies.Adopt(left->second, player);
            Rename(device, std::string(left->first), player);
            home.Kept.erase(left);
        }
        if (const auto kept = home.Kept.extract(player)) // he finds what he left
            MakeWay(kept.mapped(), copy);
        home.Player = player;
        home.Claimant.clear();
        home.Visitors.insert(player);
        _copies.Adopt(copy, player);
    }
    // True when this copy has got some from another one of his.
    bool SeeLevelsOfOther(int device, int levels)
    {
        const Home& home = _homes[device];
        const int known = _copies[home.Copy].LevelsOfOther;
        int most = known;
        for (const std::string& player : {home.Player, home.Claimant})
            most = std::max(most, _copies.GetMost(&CopyTree::Copy::LevelsOfOther, player, true));
        if (levels < known || levels > most)
            Demand(fmt::format("{} has {} levels of another game in copy {}, not {} to {}", NameOf(home.Player), levels,
                               home.Copy, known, most));
        return levels != known;
    }
    // True when this copy has changed by them.
    bool SeeOrders(int device, const std::string& text, const std::vector<Common::PaidOrder>& orders)
    {
        const Home& home = _homes[device];
        if (_paidIn[home.Copy] == text)
            return false;
        for (const Common::PaidOrder& order : orders)
            if (!_orders.contains(order.TransactionId))
            {
                const Order& known = _orders[order.TransactionId] = _awaited.at(order.TransactionId);
                Story.push_back(fmt::format("  device {}: {} gets {}", device, NameOf(home.Player), known.Name));
                if (known.Buyer != home.Player && !known.IsAnyones)
                    Demand(fmt::format("{} gets {} of {}", NameOf(home.Player), known.Name, NameOf(known.Buyer)));
            }
        return true;
    }
    // He has asked the store for it, perhaps a second time before it has answered. Whoever plays then, the order is his.
    void Ask(int device, const std::string& request, const std::string& productId)
    {
        if (_awaited.contains(request))
            return;
        const std::string name = fmt::format("{} (request {})", productId, _awaited.size() + 1);
        _awaited[request] = {name, _homes[device].Player, device};
        Story.push_back(fmt::format("  device {}: {} has asked for {}", device, NameOf(_homes[device].Player), name));
    }
    void Await(const std::string& transactionId, const std::string& request)
    {
        if (!_awaited.contains(transactionId))
            _awaited[transactionId] = _awaited.at(request);
    }

    // What else he has on this device, a login or an address; "" for none. It is his who has it first.
    void SeeThing(int device, const std::string& thing)
    {
        if (thing.empty())
            return;
        const Home& home = _homes[device];
        const auto [known, isNew] = _things.try_emplace(thing, Order{thing, home.Player, device});
        const auto& [name, owner, place, isAnyones] = known->second;
        if (isNew)
            Story.push_back(fmt::format("  device {}: {} is {}'s", device, thing, NameOf(owner)));
        if (!isAnyones && owner != home.Player && owner != home.Claimant)
            Demand(fmt::format("{} has {} of {}", NameOf(home.Player), thing, NameOf(owner)));
    }
    // How many of a product he has got here, and which things are his; none when he has given up some of them.
    std::optional<int> CountPaid(int device, const std::string& player, const std::string& productId,
                                 std::set<std::string>& things) const
    {
        int count = 0;
        for (const auto& [id, order] : _orders)
            if (order.Device == device && order.IsAnyones)
                return {};
            else if (order.Device == device && order.Buyer == player && order.Name.starts_with(productId))
                ++count;
        for (const auto& [name, thing] : _things)
            if (thing.Device == device && thing.Buyer == player)
                things.insert(name);
        return count;
    }
    // All that were ever paid, and whose goods are here.
    std::string FindWrongOrder(int device, const std::vector<Common::PaidOrder>& orders)
    {
        const std::string player = _homes[device].Player;
        std::map<std::string, int> counts;
        for (const Common::PaidOrder& order : orders)
            ++counts[order.TransactionId];
        std::string wrong;
        for (const auto& [id, order] : _orders)
        {
            const bool isOwn = order.Buyer == player && (!player.empty() || order.Device == device);
            if (!order.IsAnyones && counts[id] != (isOwn ? 1 : 0))
                wrong += fmt::format("{} of {} is here {} times. ", order.Name, NameOf(order.Buyer), counts[id]);
        }
        return wrong;
    }
    bool IsAnyones(const std::string& transactionId) const
    {
        const auto order = _awaited.find(transactionId);
        return order != _awaited.end() && (order->second.IsAnyones || IsStranger(order->second.Buyer));
    }
    void SeeAccount(const std::string& person, int copy)
    {
        const std::string owner = _copies[copy].Owner;
        const int former = std::exchange(_onServer[person], copy);
        _copies.GiveUp(copy, false);
        if (copy != former)
            Story.push_back(fmt::format("  {}'s account holds copy {} instead of {}", person, copy, former));
        if (!owner.empty() && owner != person)
            Demand(fmt::format("{}'s account holds {}'s copy", person, owner));
        else
            Demand(_copies.FindLoss(former, copy));
        _copies.Adopt(copy, person);
        _copies.Delete(copy, false);
        _wereOnServer[person].insert(copy);
    }

    // The server knows his account no more. What the devices have of him is still his.
    void LoseAccount(const std::string& person, bool isDeleted)
    {
        Story.push_back(fmt::format("  {} has no account any more", person));
        _copies.HasLostAccount = true;
        _copies.GiveUp(_onServer[person], true);
        _onServer.erase(person);
        KeepWhatIsHeld();
        const std::set<int> copies = std::exchange(_wereOnServer[person], {});
        if (!isDeleted)
        {
            _copies.LatestForgotten = _copies.GetLatest();
            return;
        }
        for (const auto& [number, home] : _homes)
            if (home.Player.empty()) // that device has never heard that the server had linked its guest to him
                _copies.Disown(home.Copy, person);
        for (const int copy : copies)
            _copies.Delete(copy, true);
        ReleaseOrders([&](const Order& order) { return order.Buyer == person; });
    }
    // As if just installed.
    void StartAfresh(int device)
    {
        Home& home = _homes[device];
        Story.push_back(fmt::format("  device {}: {} begins anew", device, NameOf(home.Player)));
        ReleaseOrders([&](const Order& order) { return order.Buyer == home.Player && order.Device == device; });
        _copies.GiveUp(std::exchange(home.Copy, 0), true);
        KeepWhatIsHeld();
        home.Claimant.clear();
        home.Visitors.insert(std::exchange(home.Player, ""));
    }

    // The last frame before a kill may not have been stored. `before` is what was known ahead of it.
    void Return(int device, const Household& before, int stored, const std::vector<Common::PaidOrder>& orders)
    {
        _homes[device] = before._homes.contains(device) ? before._homes.at(device) : Home{};
        for (int copy = before._copies.GetLatest() + 1; copy <= _copies.GetLatest(); ++copy)
            if (!_copies.CameFrom(stored, copy))
                _copies.Forget(copy);
        for (auto* all : {&_awaited, &_orders, &_things})
            for (const auto* former : {&before._awaited, &before._orders, &before._things})
                for (const auto& [id, thing] : *former)
                    if (const auto known = all->find(id); known != all->end() && thing.Device == device)
                        known->second.Buyer = thing.Buyer;
        std::erase_if(_orders,
                      [&](const auto& order)
                      {
                          return !before._orders.contains(order.first) &&
                                 std::ranges::find(orders, order.first, &Common::PaidOrder::TransactionId) ==
                                     orders.end();
                      });
    }
    void Demand(const std::string& mistake) // "" when all is well
    {
        if (!mistake.empty())
            Mistakes.push_back(mistake);
    }

private:
    static constexpr const char* Stranger = "a stranger"; // a guest whose copy waits; the next one is "a stranger+"
    static bool IsStranger(const std::string& player) { return player.starts_with(Stranger); }

    struct Order
    {
        std::string Name;
        std::string Buyer; // "" while he is a guest
        int Device = 0;
        bool IsAnyones = false; // whoever bought it has given up what he had
    };

    CopyTree _copies;
    std::map<int, Home> _homes;
    std::map<int, std::string> _paidIn; // the orders in each copy, as text
    std::map<std::string, int> _onServer;
    std::map<std::string, std::set<int>> _wereOnServer; // as long as he has his account
    std::map<std::string, Order> _awaited;              // all that were ever made, also by the names of their requests
    std::map<std::string, Order> _orders;               // that were paid out
    std::map<std::string, Order> _things;

    void MakeWay(int former, int next)
    {
        if (_copies[former].IsDeleted && !_copies.CameFrom(next, former))
            _copies.GiveUp(former, true);
        else
            Demand(_copies.FindLoss(former, next));
    }
    void KeepWhatIsHeld() // on any device, or in an account
    {
        for (int copy = _copies.GetLatest(); copy > 0; --copy)
            _copies.GiveUp(copy, true);
        for (const auto& [number, home] : _homes)
        {
            _copies.GiveUp(home.Copy, false);
            for (const auto& [player, copy] : home.Kept)
                _copies.GiveUp(copy, false);
        }
        for (const auto& [player, copy] : _onServer)
            _copies.GiveUp(copy, false);
    }

    bool HasOrders(int device, const std::string& player) const
    {
        return std::ranges::any_of(_awaited, [&](const auto& order)
                                   { return order.second.Device == device && order.second.Buyer == player; });
    }

    static std::string NameOf(const std::string& player) { return player.empty() ? "a guest" : player; }

    template <class IsMeant>
    void ReleaseOrders(const IsMeant& isMeant)
    {
        for (auto* orders : {&_awaited, &_orders, &_things})
            for (auto& [id, order] : *orders)
                order.IsAnyones |= isMeant(order);
    }

    // What a guest has won and bought belongs to the first who signs in.
    void Adopt(int device, int copy, const std::string& player)
    {
        _copies.Adopt(copy, player);
        Rename(device, "", player);
    }
    void Rename(int device, const std::string& guest, const std::string& player)
    {
        for (auto* orders : {&_awaited, &_orders, &_things})
            for (auto& [id, order] : *orders)
                if (order.Buyer == guest && order.Device == device)
                    order.Buyer = player;
        _homes[device].Visitors.insert(player);
    }
};
