/*
 * Checks the shared list of mobs: its sizes, the boss groups, the price of an ally and the level
 * of a quest person. The sizes are exact, so adding a mob, an ally or a group means changing the
 * numbers here.
 */
#include "common/terra/MobTypeList.h"

#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/terra/holding/PlayerAlly.h"

namespace Trelvane::Common
{
    TEST(MobTypeListTest, GroupsAndListsAreComplete)
    {
        const auto& list = MobTypeList::Get();
        EXPECT_EQ(list.Mobs.size(), 97);
        EXPECT_EQ(list.Allies.size(), 32);
        EXPECT_EQ(list.BossGroups.size(), 10);
        EXPECT_EQ(list.QuestPersons.size(), 3);
        for (const auto& [id, type] : list.Mobs)
            EXPECT_TRUE(type->CombatProfile()) << NameOf(id);
        for (const auto& [id, group] : list.BossGroups)
            EXPECT_EQ(group->GetBoss(5).Id, id);
        EXPECT_EQ(list.Bugs.GetBoss(0).Id, EMob::BugBossJagger);
        EXPECT_EQ(list.Bugs.GetBoss(7).Id, EMob::BugBossSpider);
        // AllyEnd gets the prisoner's type instead of a failure.
        EXPECT_EQ(MobTypeList::GetMobType(EMob::AllyEnd).Id, EMob::AllyPrisoner);
    }

    TEST(MobTypeListTest, PriceGrowsWithLeagueFormAndLevel)
    {
        const auto& mob = MobTypeList::GetMobType(EMob::AllyPrisoner);
        EXPECT_EQ(mob.GetBuyPrice(0, 0, 0), 100);
        // The second argument alone does not raise the price while the others are zero.
        EXPECT_EQ(mob.GetBuyPrice(0, 3, 0), 100);
        EXPECT_EQ(mob.GetBuyPrice(1, 1, 10), 273);
    }

    TEST(MobTypeListTest, QuestPersonFightsAtThePlayersLevel)
    {
        Player player;
        player.Skill = nullptr;
        EXPECT_EQ(MobTypeList::GetQuestPersonPrams(EMob::Capitan, player).Lvl, 3);
        player.Skill = MakeRef<PlayerSkill>();
        // Skill 2 is raised to 3, 4 and 10 pass unchanged, and 30 is cut to 11; a player without a
        // skill gets 3, like a beginner.
        for (const auto& [skill, level] : {std::pair{2, 3}, {4, 4}, {10, 10}, {30, 11}})
        {
            player.Skill->Level = skill;
            EXPECT_EQ(MobTypeList::GetQuestPersonPrams(EMob::Capitan, player).Lvl, level) << skill;
        }
    }
}
