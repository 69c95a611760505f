/*
 * Fills a temporary content folder with small JSON files and compares the mistakes that come back,
 * word for word, with those expected. The fixture points the asset folders at that folder before a
 * test writes anything and puts the former one back afterwards. Most tests go through Run, which
 * turns each mistake into one "file:line: text" string. Another test loads a scene instead and
 * looks for the same strings in the log, so a changed wording has to change in both places.
 */
#include "engine/core/AssetFolders.h"
#include "engine/testing/ContentCheck.h"

#include "TemporaryFolder.h"
#include "WorldTest.h"
#include "engine/drawing/Layers.h"
#include "engine/world/Template.h"

namespace
{
// Has one plain number, one reference to an object and one asset, because each kind of field is
// checked in its own way and has its own mistake.
class Signpost : public Component
{
public:
    int Miles = 0;
    Ref<Object> Arrow;
    Asset<Template> Flag;

private:
    FIELDS(Miles, Arrow, Flag)
};
}
REGISTER_COMPONENT(Signpost)

class ContentCheckTest : public WorldTest
{
protected:
    TemporaryFolder _content;
    // Initialised before the constructor's body runs, so it still gets the folder that was set
    // before this test.
    const std::filesystem::path _contentBefore = AssetFolders::GetContent();

    ContentCheckTest() { AssetFolders::Set(_content.GetPath(), AssetFolders::GetBuilt()); }
    ~ContentCheckTest() override
    {
        Template::ForgetAll();
        AssetFolders::Set(_contentBefore, AssetFolders::GetBuilt());
    }

    static std::vector<std::string> Run()
    {
        std::vector<std::string> found;
        for (const ContentCheck::Mistake& mistake : ContentCheck::Run())
            found.push_back(fmt::format("{}:{}: {}", mistake.File, mistake.Line, mistake.Text));
        return found;
    }
    static std::string PostWith(const std::string& component)
    {
        return "{\n  \"Components\": {\n    " + component + "\n  },\n  \"Children\": [{ \"Name\": \"Arrow\" }]\n}\n";
    }
};

TEST_F(ContentCheckTest, SoundContentHasNoMistake)
{
    _content.Write("templates/flag.json", "{}");
    _content.Write("templates/post.json", PostWith(R"("Signpost": { "Miles": 3, "Arrow": "Arrow", "Flag": "flag" })"));
    _content.Write("scenes/Road.json", R"({ "Objects": [{ "From": "post" }] })");
    EXPECT_EQ(Run(), std::vector<std::string>());
}

TEST_F(ContentCheckTest, NamesFileAndLineOfEachMisspeltName)
{
    const std::pair<std::string, std::string> cases[] = {
        {R"("Singpost": {})", "there is no component \"Singpost\""},
        {R"("Signpost": { "Mils": 3 })", "there is no field \"Mils\""},
        {R"("Signpost": { "Miles": "far" })", "a whole number belongs here"},
        {R"("Signpost": { "Arrow": "Arow" })", "there is no object \"Arow\""},
        {R"("Signpost": { "Flag": "flga" })", "there is no asset \"flga\""},
        {R"("Text": { "Table": "signs", "Entry": "Hme" })", "there is no text \"Hme\" in the table \"signs\""},
        {R"("SoundManager::ToggleSound": { "_selectedSoundId": "togle" })", "there is no asset \"togle\""},
        {R"("Animator": { "States": "wave" })", "the animator \"wave\" finds no Position of \"Arow\""},
        {R"("Button": { "OnClick": [{ "Call": "Click", "Taget": "Arrow" }] })", "a bound operation has no \"Taget\""},
    };
    _content.Write("animators/wave.json",
                   R"({ "States": { "Rest": { "Tracks": { "Arow:Position": [[0, [0, 0]]] } } } })");
    _content.Write("texts/signs.json", R"({ "Home": "Home" })");
    // Each case overwrites the same post, so exactly one mistake is left each time. The animation
    // names "Arow" in all nine cases, yet this counts only where the post uses it, and then
    // against the post's line.
    for (const auto& [component, mistake] : cases)
    {
        _content.Write("templates/post.json", PostWith(component));
        EXPECT_EQ(Run(), std::vector{"templates/post.json:3: " + mistake});
    }
}

TEST_F(ContentCheckTest, NamesTheLineWhereJsonBreaks)
{
    _content.Write("tables/broken.json", "{\n  \"A\": 1,\n  \"B\": ]\n}\n");
    const auto found = Run();
    ASSERT_EQ(found.size(), 1u);
    // Only the beginning is compared, as the words after "syntax error" are the parser's own.
    EXPECT_TRUE(found[0].starts_with("tables/broken.json:3: syntax error")) << found[0];
}

TEST_F(ContentCheckTest, TheGameLogsTheSameMistakesAndGoesOn)
{
    _content.Write("templates/post.json", PostWith(R"("Singpost": {}, "Signpost": { "Mils": 3, "Miles": 4 })"));
    _content.Write("scenes/Road.json",
                   "{ \"Objects\": [\n{ \"From\": \"post\" },\n{ \"From\": \"lamp\", \"Name\": \"Lamp\" }] }");
    Log::SetQuiet(true);
    World::LoadScene("Road", SceneMode::Single);
    Step(2);
    Log::SetQuiet(false);

    EXPECT_EQ(CountLogged("templates/post.json:3: there is no component \"Singpost\""), 1);
    EXPECT_EQ(CountLogged("templates/post.json:3: there is no field \"Mils\""), 1);
    EXPECT_EQ(CountLogged("scenes/Road.json:3: there is no usable template \"lamp\""), 1);
    ASSERT_TRUE(World::First<Signpost>());
    EXPECT_EQ(World::First<Signpost>()->Miles, 4);
    EXPECT_TRUE(World::Find("Lamp"));
}

TEST_F(ContentCheckTest, FindsWhatStandsTwiceInOneObject)
{
    _content.Write("texts/road.json", "{\n  \"Left\": \"L\",\n  \"Right\": \"R\",\n  \"Left\": \"M\"\n}");
    _content.Write("animators/way.json", R"({ "States": { "Here": {}, "There": {} } })"); // of two objects
    EXPECT_EQ(Run(), std::vector<std::string>{
                         "texts/road.json:4: \"Left\" stands here twice; the first one counts for nothing"});
}

// What players have stored or downloaded may name things of another version.
TEST_F(ContentCheckTest, TheGameItselfReadsNamesThatNobodyKnows)
{
    SortingLayerName layer;
    Json::Problems problems;
    EXPECT_TRUE(Json::Read(R"("Nowhere")", layer, &problems));
    EXPECT_EQ(layer, "Nowhere");
    EXPECT_TRUE(problems.empty());
}
