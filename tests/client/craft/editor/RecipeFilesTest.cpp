/*
 * Checks how RecipeFiles loads, changes and writes the lists of quests and puzzles. Its load and
 * write calls return something that tests as true when they fail, so ASSERT_FALSE here means
 * success. In a checkout, the edits also go to a file of their own beside the drawings.
 */
#include "client/craft/editor/RecipeFiles.h"

#include "TemporaryFolder.h"
#include "client/ClientFixture.h"
#include "platform/files/Files.h"

namespace Trelvane::Client
{
    class RecipeFilesTest : public ClientFixture
    {
    };

    // The tool that draws the recipes would else write the old ones over them.
    TEST_F(RecipeFilesTest, WhatIsEditedInACheckoutIsKeptBesideTheDrawings)
    {
        const TemporaryFolder checkout;
        const auto drawings = checkout.Path("tools/recipes");
        // The layout of a checkout: tools/recipes with its script, and common/Resources, which is
        // the folder of the recipes.
        ASSERT_EQ(Files::Write(drawings + "/recipes.js", "//"), "");
        const auto kept = [&] { return Files::ReadText(drawings + "/" + RecipeFiles::EditedFile); };

        RecipeFiles files;
        files.Folder = checkout.Path("common/Resources");
        // Nothing has been put into this folder, yet the load succeeds and the quests below are
        // found.
        ASSERT_FALSE(files.ReloadReciepts());
        ASSERT_FALSE(files.WriteRecipes());
        EXPECT_FALSE(kept()) << "nothing was edited";

        files.FindQuest("Quest0_2")->Steps += 90;
        // Taken straight out of the list, since Remove would also change the links of its
        // neighbours.
        std::erase_if(files.ReceptsList, [](const auto& recipe) { return recipe->_id == "Quest0_3"; });
        ASSERT_FALSE(files.WriteRecipes());
        // Three quests show the three cases: the changed one is written with its data, the removed
        // one is named by its id, and the untouched one is left out.
        const auto edited = kept();
        ASSERT_TRUE(edited);
        EXPECT_THAT(*edited, testing::HasSubstr(R"("Name":"Quest0_2")"));
        EXPECT_THAT(*edited, testing::HasSubstr(R"("Removed":["Quest0_3"])"));
        EXPECT_THAT(*edited, testing::Not(testing::HasSubstr(R"("Name":"Quest0_1")")));
    }

    TEST_F(RecipeFilesTest, AFileThatCannotBeReadKeepsWhatItHas)
    {
        constexpr const char* merged = "<<<<<<< mine";

        const TemporaryFolder folder;
        RecipeFiles files;
        files.Folder = folder.Path("recipes");
        const auto puzzles = files.Folder + "/" + RecipeFiles::PuzzlesFile;
        ASSERT_EQ(Files::Write(puzzles, merged), "");
        EXPECT_TRUE(files.ReloadReciepts());
        // After a failed load the puzzles may not be written, or the file with its unresolved
        // merge would be lost.
        EXPECT_TRUE(files.WritePuzzles());
        EXPECT_EQ(*Files::ReadText(puzzles), merged);
        // The quests were not affected, so they can still be saved. The second object reads them
        // back, though its load meets the same bad puzzles.
        EXPECT_FALSE(files.WriteRecipes());
        RecipeFiles again{.Folder = files.Folder};
        again.ReloadReciepts();
        EXPECT_TRUE(again.FindQuest("Quest0_2")) << "the other list is whole";
    }

    TEST_F(RecipeFilesTest, TheNeighboursOfARemovedQuestJoin)
    {
        const TemporaryFolder folder;
        RecipeFiles files;
        files.Folder = folder.Path("recipes");
        ASSERT_FALSE(files.ReloadReciepts());
        // Both are fetched before the removal. The links are kept as names, so each must now hold
        // the name of the other.
        const auto first = files.FindQuest("Quest0_1"), last = files.FindQuest("Quest0_3");
        files.Remove(*files.FindQuest("Quest0_2"));
        EXPECT_FALSE(files.FindQuest("Quest0_2"));
        EXPECT_EQ(first->NextQuest, last->Name);
        EXPECT_EQ(last->PrevQuest, first->Name);
    }
}
