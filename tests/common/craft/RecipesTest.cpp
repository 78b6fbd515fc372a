/*
 * Checks the delivered recipe and puzzle data against the tables in the code. Read turns a
 * resource into a list of recipes, and the tests walk that list to compare boards, element ids,
 * perks, races and quest names with what the code knows. A name that exists on one side alone
 * fails here, so a change to either the data or the tables may need a change to the other.
 */
#include <gtest/gtest.h>

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftCommon.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/CraftData.h"
#include "common/protocol/Serialization.h"
#include "common/texts/FileResource.h"

// The recipes and puzzles of the game, as they are delivered.
namespace Trelvane::Common
{
    using Recipes = std::vector<Ref<BaseReciept>>;

    namespace
    {
        Recipes Read(const std::optional<std::string>& resource)
        {
            auto recipes = Serialization::FromJson<Recipes>(resource.value_or(""));
            // The error is fetched just when the expectation fails. The test then goes on with an
            // empty list, so no caller touches a failed result.
            EXPECT_TRUE(recipes) << recipes.Error();
            return recipes ? *recipes : Recipes();
        }
    }

    TEST(RecipesTest, EveryRecipeHasABoardAndNamesWhatThereIs)
    {
        auto all = Read(FileResource::Reciepts());
        const auto puzzles = Read(FileResource::Puzzles());
        // Lower bounds let content grow, yet still catch a resource that was read as empty.
        EXPECT_GE(all.size(), 20u);
        EXPECT_GE(puzzles.size(), 9u);
        all.insert(all.end(), puzzles.begin(), puzzles.end());
        for (const auto& recipe : all)
        {
            // ASSERT rather than EXPECT, because back() on an empty list is undefined. It ends the
            // whole test, not just this recipe.
            ASSERT_FALSE(recipe->StageList.empty()) << recipe->Name;
            const auto& stage = *recipe->StageList.back();
            EXPECT_EQ(stage.GridList.size(), static_cast<size_t>(Position::Columns * Position::Rows)) << recipe->Name;
            // Counts cells whose status is exactly {Free}; one that holds Free beside another
            // status is left out.
            const auto free = std::ranges::count(stage.GridList, std::vector{GridStatusTypes::Free}, &BaseGrid::Status);
            EXPECT_GT(free, 0) << recipe->Name;
            for (const auto& id : recipe->ElementsList)
                EXPECT_NE(BaseElementTypes::Type(id), nullptr) << recipe->Name << " " << id;
            for (const auto& perk : recipe->Perks)
                EXPECT_NE(CraftData::GetItemByName(perk), nullptr) << recipe->Name << " " << perk;
        }
    }

    TEST(RecipesTest, TheQuestLineBeginsWithoutAGapAndArmourThereIsForEveryRace)
    {
        const auto recipes = Read(FileResource::Reciepts());
        std::vector<std::string> quests;
        // A set, so a second recipe for the same race and type does not help to reach the 12
        // pairs.
        std::set<std::pair<EHeroRace, EArmorType>> armours;
        for (const auto& recipe : recipes)
            if (const auto custom = std::dynamic_pointer_cast<BaseCustomReciept>(recipe))
            {
                armours.emplace(custom->Race, custom->ArmorType);
                // Race and type are stored in the recipe and also read from its name, and the two
                // must agree.
                EXPECT_EQ(CraftCommon::GetHeroRace(custom->Name), custom->Race);
                EXPECT_EQ(CraftCommon::GetArmorType(custom->Name), custom->ArmorType);
            }
            else
            {
                quests.push_back(recipe->Name);
                // A null in the chain means a neighbour named by the quest is not among the
                // recipes.
                for (const auto& link :
                     CraftCommon::CalculateQuestQuene(std::dynamic_pointer_cast<BaseQuestReciept>(recipe), recipes))
                    EXPECT_NE(link, nullptr) << recipe->Name;
            }
        EXPECT_EQ(armours.size(), 12u);
        for (int level = 0; const auto& line : CraftData::QuestLevel())
            for (const bool isPlayable = level++ <= CraftData::LastPlayableLevel; const auto& name : line)
                EXPECT_EQ(std::ranges::count(quests, name), isPlayable ? 1 : 0) << name;
        EXPECT_EQ(CraftData::GetNextQuest(quests, 99), "") << "a quest without a board is offered";
    }
}
