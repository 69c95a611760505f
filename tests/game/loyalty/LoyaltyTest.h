#pragma once

#include "TemporaryFolder.h"
#include "WorldTest.h"

#include "engine/device/Preferences.h"
#include "engine/device/Secrets.h"
#include "game/loyalty/client/ConnectionContext.h"
#include "game/loyalty/client/LMX.h"
#include "services/Device.h"
#include "services/LoyaltyServer.h"
#include "services/StandIn.h"

#include <fstream>
#include <sstream>

// A player, the loyalty programme that comes with the game, and its mailbox.
class LoyaltyTest : public WorldTest
{
protected:
    using Error = ZQ_Lumiscape::eLmxError;
    using LMX = ZQ_Lumiscape::LMX;
    using Points = ZQ_Lumiscape::ePointsType;
    using Results = std::vector<ZQ_Lumiscape::PointsChangeResult>;
    static constexpr const char* TokenKey = "BREVANTA_REFRESH_TOKEN";

    LoyaltyTest()
    {
        Log::SetQuiet(true);
        Start();
    }
    // The world is cleared here because _folder is destroyed only after this body, and clearing
    // still stores files in it.
    ~LoyaltyTest() override
    {
        World::Clear();
        Log::SetQuiet(false);
    }

    // As when the game starts; whatever ran before is killed.
    void Start()
    {
        // Ends the previous run before the preferences are opened again and the client is set up
        // anew.
        World::Clear();
        Preferences::Open(_folder.GetPath());
        // Every start goes back to the same noon, so tests can expect fixed dates; time that
        // passed before a restart is lost.
        Clock::SetUtc(DateTime::At(2030, 5, 17, 12));
        Device::SetOnline(true);
        LMX::Initialize(LoyaltyServer::ClientId, "the-client-key", "the-player");
    }
    // Runs whole frames, so a time in between is rounded up: 0.25 seconds take three.
    static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
            World::Frame(0.1);
    }
    static void Tell(const std::string& key, const std::string& value)
    {
        StandIn::Tell("loyalty", {"answer", key, value});
    }

    // Asks, and waits for the one answer.
    template <class Ask>
    static Error Get(const Ask& ask, double seconds = 15)
    {
        // A list and not a single value, so that a callback called twice shows up as a size of 2.
        std::vector<Error> answers;
        ask([&](Error error) { answers.push_back(error); });
        for (double passed = 0; passed < seconds && answers.empty(); passed += 0.1)
            World::Frame(0.1);
        EXPECT_EQ(answers.size(), 1u);
        // Without an answer the check above has already failed the test, and this avoids reading
        // the front of an empty list.
        return answers.empty() ? Error::UNKNOWN_ERROR : answers.front();
    }
    static Error SignUp(const std::string& email = "ann@example.com")
    {
        return Get([&](auto done)
                   { LMX::TryToCreateAccount_Lite("Ann", "Wren", email, "1990-05-17", true, std::move(done)); });
    }
    static Error Connect(const std::string& email = "ann@example.com", const std::string& born = "5/1990")
    {
        return Get([&](auto done) { LMX::Connect(email, "", born, std::move(done)); });
    }
    static Error Submit(const std::string& code)
    {
        return Get([&](auto done) { LMX::SubmitOtpSecret(code, std::move(done)); });
    }
    static Error Reconnect()
    {
        return Get([](auto done) { LMX::Reconnect(std::move(done)); });
    }

    std::string ReadMail() const // the code in it
    {
        std::ostringstream text;
        text << std::ifstream(_folder.GetPath() / "mailbox.txt").rdbuf();
        // The code stands on the first line that is indented by four blanks. From the line break
        // found here, 5 characters skip the break and the blanks, and the next 6 are the code. The
        // newest mail must therefore come first in the file.
        const std::size_t line = text.str().find("\n    ");
        return line == std::string::npos ? "" : text.str().substr(line + 5, 6);
    }
    // A failed ASSERT leaves only this method, not the test that called it, so the test goes on
    // without a member.
    void Join(const std::string& email = "ann@example.com")
    {
        ASSERT_EQ(SignUp(email), Error::OTP_VERIFICATION_REQUIRED);
        ASSERT_EQ(Submit(ReadMail()), Error::SUCCESS);
    }

    // Waits up to 60 seconds instead of 15, because after several failures LMX can take 20 seconds
    // to answer. The error is optional, as many tests need only the data.
    static std::optional<ZQ_Lumiscape::SummaryData> GetSummary(Error* error = nullptr)
    {
        std::optional<ZQ_Lumiscape::SummaryData> summary;
        const Error answer = Get(
            [&](auto done)
            {
                // The callback runs after the enclosing lambda has returned, so it needs its own
                // copy of done, while summary lives in GetSummary for the whole wait.
                LMX::GetMemberSummary(
                    [&, done](Error how, const ZQ_Lumiscape::SummaryData* data)
                    {
                        if (data)
                            summary = *data;
                        done(how);
                    });
            },
            60);
        if (error)
            *error = answer;
        return summary;
    }
    static Results Adjust(std::vector<ZQ_Lumiscape::PointsChangeRequest> changes)
    {
        // Optional, so that an answer with no results, as for an empty list, is told apart from no
        // answer yet.
        std::optional<Results> results;
        EXPECT_TRUE(LMX::AdjustMemberPoints(std::move(changes), [&](Results all) { results = std::move(all); }));
        for (double passed = 0; passed < 60 && !results; passed += 0.1)
            World::Frame(0.1);
        EXPECT_TRUE(results);
        return results.value_or(Results());
    }

    const std::filesystem::path& GetFolder() const { return _folder.GetPath(); }

private:
    // Belongs to the test and not to a start, so preferences, secrets and the mailbox outlast each
    // call of Start.
    TemporaryFolder _folder;
};
