/*
 * Checks how Base turns the JSON lists of recipes and puzzles into ordered, numbered ones, that
 * the delivered lists agree with the table of goals, and that an edit of the configuration reaches
 * the disk.
 */
#include "client/craft/Base.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/core/start/DataLoader.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/texts/FileResource.h"

namespace Trelvane::Client
{
    using BaseTest = ClientFixture;
    using testing::ElementsAre;

    namespace
    {
        // Written by the same serializer as the game's data, so the tests needn't spell out the
        // JSON.
        std::string Catalogue(std::vector<std::pair<std::string, int>> recipes)
        {
            Base::Recipes list;
            for (const auto& [name, level] : recipes)
            {
                list.push_back(MakeRef<BaseQuestReciept>());
                list.back()->Name = name;
                list.back()->RequiredLevel = level;
            }
            return Serialization::ToJson(list);
        }

        // Name and number in one line, so that a single comparison covers both the order and the
        // numbering.
        std::vector<std::string> Numbered(const Base::Recipes& recipes)
        {
            std::vector<std::string> lines;
            for (const auto& recipe : recipes)
                lines.push_back(fmt::format("{} {}", recipe->Name, recipe->numQuest));
            return lines;
        }
    }

    TEST_F(BaseTest, RecipesStandByLevelAndAreNumberedByTheirPlaceInTheLine)
    {
        // Level 1 comes first, and the two of level 2 stay as they were given. The numbers count
        // down to 1 at the end of the line. The puzzles below aren't put in order of level:
        // Puzzle_2 with level 2 stays ahead of Puzzle_10 with level 1.
        EXPECT_THAT(Numbered(Base::ReadRecipes(Catalogue({{"Quest0_2", 2}, {"Quest1_1", 1}, {"Quest0_1", 2}}))),
                    ElementsAre("Quest1_1 3", "Quest0_2 2", "Quest0_1 1"));
        EXPECT_THAT(Numbered(Base::ReadPuzzles(Catalogue({{"Puzzle_2", 2}, {"Puzzle_10", 1}}))),
                    ElementsAre("Puzzle_2 2", "Puzzle_10 1"));
        ExpectError("can't be read");
        EXPECT_TRUE(Base::ReadRecipes("[{").empty());
    }

    TEST_F(BaseTest, EveryQuestAndPuzzleOfTheGameHasGoals)
    {
        const auto goals = CraftQuestGoals::All();
        // The comparison works both ways: a recipe without goals fails, and so does a Dummy that
        // has some.
        for (const auto& recipes :
             {Base::ReadRecipes(*FileResource::Reciepts()), Base::ReadPuzzles(*FileResource::Puzzles())})
            for (const auto& recipe : recipes)
                EXPECT_EQ(goals.contains(recipe->Name), recipe->ReceptType != ReceptTypes::Dummy) << recipe->Name;
    }

    TEST_F(BaseTest, AnEditOfTheConfigurationOutlivesTheLastSaving)
    {
        auto& root = Object::Create().AddComponent<Base>();
        Base::EditConfig([](Config& config) { return config.FirstEnter = true; });
        // Nothing here calls for a save; the edit has to be in the file once the component is
        // switched off.
        root.SetActive(false);
        EXPECT_TRUE(DataLoader::LoadConfig().FirstEnter);
    }
}
