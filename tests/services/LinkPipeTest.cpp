/*
 * Passes links from a second start of the game to the one already open, through a pipe called
 * links in the player's folder. The tests play both sides: HandOver sends, Take collects, and
 * sending works just between Open and Close.
 */
#include "services/LinkPipe.h"

#include "TemporaryFolder.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

using Links = std::vector<std::string>;

TEST(LinkPipe, HandsLinksToTheOpenGame)
{
    const TemporaryFolder folder;
    EXPECT_FALSE(LinkPipe::HandOver(folder.GetPath(), "velmora://gift"));
    LinkPipe::Open(folder.GetPath());
    struct stat found
    {
    };
    ASSERT_EQ(stat((folder.GetPath() / "links").c_str(), &found), 0);
    // The mask leaves the permissions without the file type: reading and writing for the owner,
    // nothing for others.
    EXPECT_EQ(found.st_mode & 0777, 0600u);
    EXPECT_TRUE(LinkPipe::Take().empty());
    // The second link has 1917 characters and passes; one of 2010 is refused further down.
    const Links links{"velmora://gift/5", "velmora://play?x=" + std::string(1900, 'a')};
    for (const std::string& link : links)
        EXPECT_TRUE(LinkPipe::HandOver(folder.GetPath(), link));
    EXPECT_EQ(LinkPipe::Take(), links);
    LinkPipe::Close();
    EXPECT_FALSE(LinkPipe::HandOver(folder.GetPath(), "velmora://gift"));
}

TEST(LinkPipe, TrustsNobody)
{
    const TemporaryFolder folder;
    LinkPipe::Open(folder.GetPath());
    // Writes past HandOver, as another program could, so Take has to sort out the lines itself.
    std::ofstream(folder.GetPath() / "links") << std::string(50000, 'a') << "\n--help\nvelmora://a b\n\nvelmora://ok\n";
    Links all;
    // One look need not empty the pipe, so the links are gathered over several.
    for (int look = 0; look < 20; ++look)
        for (const std::string& link : LinkPipe::Take())
            all.push_back(link);
    EXPECT_EQ(all, Links{"velmora://ok"});
    LinkPipe::Close();

    folder.Write("elsewhere", "");
    // This would throw if Close had left the pipe in place. The name now leads to an ordinary
    // file, which HandOver must not write to.
    std::filesystem::create_symlink("elsewhere", folder.GetPath() / "links");
    EXPECT_FALSE(LinkPipe::HandOver(folder.GetPath(), "velmora://gift"));
    for (const std::string& text : {std::string(), std::string("gift"), std::string("--option"), std::string(":x"),
                                    "velmora://" + std::string(2000, 'a'), std::string("velmora://a\nb")})
        EXPECT_FALSE(LinkPipe::IsLink(text)) << text.substr(0, 40);
}
