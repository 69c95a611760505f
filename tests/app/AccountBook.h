/*
 * Reckons what a player should own and compares it with what he has. GetGoods turns rewards into
 * Goods and drops names that are in neither Counters nor Timers. What is owed goes into a sure sum
 * or, as long as nobody knows whether he has taken it, into a list of open gifts, from which Close
 * moves it to the sum. FindMistake accepts any amount from the sure sum up to that sum with all
 * open gifts.
 */
#pragma once

#include "engine/core/Fields.h"

#include <fmt/format.h>

#include <map>
#include <set>
#include <string>
#include <vector>

// How much of what; of endless things, how many minutes.
using Goods = std::map<std::string, int>;

struct Reward
{
    std::string EventReward;
    int RewardQuantity = 0;
    FIELDS(EventReward, RewardQuantity)
};

// From the name of a reward to the expression that asks the game for its count.
inline const std::map<std::string, std::string> Counters = {{"Coins", "player coins"},
                                                            {"Rockets", "pref NUM_BOOST1"},
                                                            {"Bombs", "pref NUM_BOOST2"},
                                                            {"DiscoBalls", "pref NUM_BOOST3"},
                                                            {"Hammers", "pref NUM_POWERUP1"},
                                                            {"HorizontalSweepers", "pref NUM_POWERUP2"},
                                                            {"VerticalSweepers", "pref NUM_POWERUP3"},
                                                            {"Shufflers", "pref NUM_POWERUP4"}};

// From the name of a reward to the pref that holds the time when it ends.
inline const std::map<std::string, std::string> Timers = {{"InfiniteLives", "INFINITE_LIVES_END_TIME"},
                                                          {"InfiniteRockets", "INFINITE_BOOST_END_TIME1"},
                                                          {"InfiniteBombs", "INFINITE_BOOST_END_TIME2"},
                                                          {"InfiniteDiscoBalls", "INFINITE_BOOST_END_TIME3"}};

inline Goods GetGoods(const std::vector<Reward>& rewards)
{
    Goods goods;
    // Rewards of the same name add up.
    for (const Reward& reward : rewards)
        if (Counters.contains(reward.EventReward) || Timers.contains(reward.EventReward))
            goods[reward.EventReward] += reward.RewardQuantity;
    return goods;
}

// What the player must own. Gifts that he takes when he likes stay open for a while: he may have them already.
class AccountBook
{
public:
    void Owe(const Goods& goods) { Add(_sure, goods); }
    // One source may have several gifts open at once, hence the multimap.
    void OweLater(const std::string& source, const Goods& goods) { _open.emplace(source, goods); }

    // By now he has all from the sources whose names begin so, but for one that is still open.
    void Close(const std::string& sources, const std::string& open = "")
    {
        // Each gift is owed in the same pass that erases it, so it counts once. "Area" closes
        // "Area0" as well.
        std::erase_if(_open,
                      [&](const auto& gift)
                      {
                          const bool isDue = gift.first.starts_with(sources) && gift.first != open;
                          if (isDue)
                              Owe(gift.second);
                          return isDue;
                      });
    }

    std::string FindMistake(const Goods& owned) const
    {
        // With 1000 coins sure and 10 open, 1000 to 1010 are right, and 1011 reads "1011 Coins
        // instead of 1000 to 1010. ".
        Goods most = _sure;
        for (const auto& [source, goods] : _open)
            Add(most, goods);
        std::string mistakes;
        // Only names in `owned` are compared, so the caller must list those with a count of 0,
        // too.
        for (const auto& [name, count] : owned)
            if (const int least = Count(_sure, name), all = Count(most, name); count < least || count > all)
                mistakes += fmt::format("{} {} instead of {}{}. ", count, name, least,
                                        all == least ? "" : fmt::format(" to {}", all));
        return mistakes;
    }

private:
    Goods _sure;
    std::multimap<std::string, Goods> _open;

    static void Add(Goods& sum, const Goods& more)
    {
        for (const auto& [name, count] : more)
            sum[name] += count;
    }
    static int Count(const Goods& goods, const std::string& name)
    {
        const auto found = goods.find(name);
        return found == goods.end() ? 0 : found->second;
    }
};
