// The game may end at any moment of a purchase, and the network with it: afterwards the player has paid and owns, or
// neither.

#include "TemporaryFolder.h"

#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "engine/world/Template.h"
#include "engine/world/World.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/purchases/IAPManager.h"
#include "services/Device.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <random>
#include <sstream>
#include <sys/time.h>
#include <sys/wait.h>

namespace
{
using std::chrono::microseconds;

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
        std::ifstream file(Preferences::GetFolder() / "services" / "store.data");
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

// The child process dies by itself, after so many microseconds of its purchase; 0 lets it live. It says "r" when it begins
// to buy and "d" when it is done, or what is wrong.
void PlaySession(const std::filesystem::path& folder, unsigned seed, microseconds life, int output)
{
    const auto say = [output](const std::string& word)
    {
        if (write(output, word.data(), word.size()) < 0)
            _exit(1);
    };
    Session session(folder, seed);
    const std::string mistake = session.FindMistake();
    say(mistake.empty() ? "r" : mistake);
    if (!mistake.empty())
        _exit(1);
    const itimerval end{{}, {0, life.count()}};
    setitimer(ITIMER_REAL, &end, nullptr); // its signal ends the process on the spot
    session.Buy();
    say("d");
    if (life.count() == 0)
        _exit(0);
    pause();
}

std::string HearAll(int input)
{
    std::string words;
    char word[200];
    for (ssize_t length = 0; (length = read(input, word, sizeof word)) > 0;)
        words.append(word, static_cast<std::size_t>(length));
    return words;
}

struct Ending
{
    std::string Words;
    microseconds Length; // of the whole session
};

Ending RunSession(const std::filesystem::path& folder, unsigned seed, microseconds life)
{
    int ends[2];
    if (pipe(ends) != 0)
        return {"there is no pipe", {}};
    const pid_t child = fork();
    if (child == 0)
    {
        close(ends[0]);
        PlaySession(folder, seed, life, ends[1]);
    }
    close(ends[1]);
    char first = 0;
    std::string words;
    if (read(ends[0], &first, 1) == 1)
        words = first;
    const auto start = std::chrono::steady_clock::now();
    words += HearAll(ends[0]);
    waitpid(child, nullptr, 0);
    close(ends[0]);
    return {words, std::chrono::duration_cast<microseconds>(std::chrono::steady_clock::now() - start)};
}
}

TEST(KilledPurchaseTest, LeavesThePlayerWithGoodsOrMoney)
{
    const char* wish = std::getenv("VELMORA_KILLED_PURCHASES");
    const int count = wish ? std::atoi(wish) : 100;
    const TemporaryFolder folder;
    std::mt19937 luck(7);
    std::vector<microseconds> lengths;
    int interrupted = 0;
    for (int round = 1; round <= count; ++round)
    {
        microseconds life{0};
        if (round > 5)
            life = microseconds(1 + luck() % static_cast<unsigned long>(lengths[2].count()));
        const Ending ending = RunSession(folder.GetPath(), static_cast<unsigned>(round), life);
        ASSERT_EQ(ending.Words.substr(0, 1), "r") << "after purchase " << round - 1 << ": " << ending.Words;
        interrupted += ending.Words == "r";
        if (round <= 5)
            lengths.push_back(ending.Length);
        if (round == 5)
            std::ranges::sort(lengths);
    }
    EXPECT_GT(interrupted, count / 10) << "most were over before their end";
    if (wish)
        fmt::print("{} purchases, {} of them interrupted\n", count, interrupted);
    EXPECT_EQ(RunSession(folder.GetPath(), 0, microseconds{0}).Words, "rd");
}
