/*
 * Checks that a JSON tree keeps the order of its names and the last of repeated values, and that
 * mistakes and paths are given the right line.
 */
#include "engine/core/JsonTree.h"

#include <gtest/gtest.h>

using Json::Tree;

// However many there are: large objects are searched in another way than small ones.
TEST(Json, AnObjectKeepsTheOrderOfItsNamesAndTheLastValueOfEach)
{
    for (const int count : {3, 17, 5000})
    {
        std::string text = "{";
        // The second round repeats each name with a value one higher, so n0 has to give 1 and yet
        // stay in the first place.
        for (int round = 0; round < 2; ++round)
            for (int number = 0; number < count; ++number)
                text += fmt::format("\"n{}\": {},", number, number + round);
        text.back() = '}';
        const Tree tree = Tree(Json::Parse(text)); // and so does its copy
        ASSERT_EQ(tree.size(), static_cast<std::size_t>(count));
        for (int number = 0; number < count; ++number)
        {
            const std::string name = fmt::format("n{}", number);
            EXPECT_EQ(tree.items()[number].first, name);
            EXPECT_EQ(tree[name].get<int>(), number + 1);
        }
        EXPECT_FALSE(tree.contains("n"));
    }
}

TEST(Json, NamesTheLineOfEachMistake)
{
    std::map<std::string, std::vector<int>> numbers;
    Json::Problems problems;
    Json::Read("{\n\"a\": [1,\n\"two\",\n3,\n4.5e99\n],\n\"b\":\n\"none\"}", numbers, &problems);
    std::vector<int> lines;
    for (const Json::Problem& problem : problems)
        lines.push_back(problem.Line);
    EXPECT_EQ(lines, (std::vector{3, 5, 7}));
    EXPECT_EQ(Json::LineOf("{\"a\": [1,\n2,\n3]}", "/a/2"), 3);
    EXPECT_EQ(Json::LineOf("{\n\"a\": [1,\n2]}", "/a/7/c"), 2) << "of what stands around a missing one";
}
