#include "services/StandIn.h"

#include "WorldTest.h"
#include "services/Device.h"

class StandInTest : public WorldTest
{
protected:
    StandIn _post{"test-post", 0.1};
    std::vector<std::string> _heard;

    void Ask()
    {
        _post.Answer(
            [this](const Verdict& verdict)
            {
                // The value of How is the index, so the names must stand in the order of its
                // values.
                constexpr const char* names[] = {"ok", "refused", "failed"};
                _heard.push_back(fmt::format("{} {}", names[static_cast<int>(verdict.How)], verdict.Code));
            });
    }
};

TEST_F(StandInTest, AnswersAfterItsDelayAsItWasTold)
{
    const std::pair<std::vector<std::string>, std::vector<std::string>> cases[] = {
        {{"ok"}, {"ok 0"}}, {{"fail"}, {"failed 0"}}, {{"refuse", "12"}, {"refused 12"}}, {{"silent"}, {}}};
    for (const auto& [words, expected] : cases)
    {
        _heard.clear();
        StandIn::Tell("test-post", words);
        Ask();
        Step(4);
        EXPECT_TRUE(_heard.empty());
        Step(4);
        EXPECT_EQ(_heard, expected);
    }
    // The last case left it silent, so it has to be told "ok" again. With a delay of 1, 50 steps
    // bring nothing and 65 bring one answer.
    StandIn::Tell("all", {"ok"});
    StandIn::Tell("all", {"delay", "1"});
    _heard.clear();
    Ask();
    Step(50);
    EXPECT_TRUE(_heard.empty());
    Step(15);
    EXPECT_EQ(_heard.size(), 1u);
}

TEST_F(StandInTest, FailsWhileTheDeviceIsOffline)
{
    Device::SetOnline(false);
    Ask();
    Step(10);
    EXPECT_EQ(_heard, std::vector<std::string>{"failed 0"});
}

TEST_F(StandInTest, PartnersKnowTheDeviceByNamesOfTheirOwn)
{
    const std::string name = Device::GetIdFor("loyalty");
    EXPECT_EQ(name.size(), Device::GetId().size());
    EXPECT_NE(name, Device::GetId());
    EXPECT_NE(name, Device::GetIdFor("others"));
    EXPECT_EQ(name, Device::GetIdFor("loyalty"));
}

TEST_F(StandInTest, RefusesWordsThatMakeNoSense)
{
    for (const std::vector<std::string>& words : {std::vector<std::string>{}, {"sulk"}, {"refuse"}, {"delay", "long"}})
        EXPECT_THROW(StandIn::Tell("test-post", words), std::invalid_argument);
    EXPECT_THROW(StandIn::Tell("nobody", {"ok"}), std::invalid_argument);
}
