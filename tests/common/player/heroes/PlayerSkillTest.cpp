/*
 * Turns counts of wins and losses into rates and modifiers, recounts them from a player's history,
 * and sorts players into numbered groups. PlayerSkill holds the counts, and its rates follow them
 * at once without a separate update. PlayerArchetype groups its own measures, but reads combat
 * skill and standing from the Player.
 */
#include "common/player/heroes/PlayerSkill.h"

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/progress/History.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    TEST(PlayerSkillTest, TheGameFollowsTheWinRates)
    {
        struct Case
        {
            int Wins, Deaths;
            float Rate, Delta;
        };
        PlayerSkill skill;
        // Without any fights the rate is 0.9, which gives the neutral delta of 1. In the last row
        // one death weighs as much as ten wins: 1000 / 1010 = 0.9901, and 1 + 5 * (0.9901 - 0.9) =
        // 1.4505.
        for (const auto& c : {Case{0, 0, 0.9f, 1}, {0, 5, 0, 0.6f}, {1000, 1, 0.9901f, 1.4505f}})
        {
            skill.Wins = c.Wins;
            skill.Deaths = c.Deaths;
            EXPECT_NEAR(skill.WinRate(), c.Rate, 0.0001f);
            EXPECT_NEAR(skill.WinRateDelta(), c.Delta, 0.0001f);
            EXPECT_NEAR(skill.ModAtk(), 1 / c.Delta, 0.0001f);
        }
        EXPECT_EQ(skill.ModGood(), 50);
        skill.WinsInCraft = skill.LooseInCraft = 1;
        EXPECT_NEAR(skill.WinRateDeltaCraft(), 0.625f, 0.00001f);
        EXPECT_NEAR(skill.ModGood(), 87.5f, 0.001f);
    }

    TEST(PlayerSkillTest, IsCountedAnewFromTheHistory)
    {
        PlayerSkill skill;
        skill.CalcLastCombatSkill(nullptr);
        BaseHistory history;
        auto& deaths = history.History[NameOf(EHistory::MobDie)];
        for (const auto mob : {EMob::BugWarrior, EMob::BugWarrior, EMob::MainPlayer, EMob::BugMage, EMob::BossCyborg})
            deaths.emplace_back(ToNumber(mob), 1);
        // Deaths comes from the single MainPlayer entry. Wins is no plain count of the other four.
        skill.CalcLastCombatSkill(&history);
        EXPECT_EQ(skill.Wins, 1001);
        EXPECT_EQ(skill.Deaths, 1);

        auto& puzzles = history.History[NameOf(EHistory::CraftPuzzle)];
        for (int i = 0; i < 30; ++i)
            puzzles.emplace_back(0, i < 25 ? 0 : 1);
        skill.CalcLastCraftSkill(history);
        EXPECT_EQ(skill.WinsInCraft, 0); // nothing was lost so far
        skill.LooseInCraft = 1;
        skill.CalcLastCraftSkill(history);
        // Only the latest 20 puzzles count: 5 entries with 1 and 15 with 0. The ten oldest drop
        // out, and the loss set by hand is replaced, not added to.
        EXPECT_EQ(skill.WinsInCraft, 5);
        EXPECT_EQ(skill.LooseInCraft, 15);
    }

    TEST(PlayerArchetypeTest, MeasuresMakeGroups)
    {
        PlayerArchetype archetype;
        for (const auto& [activity, group] : {std::pair(9, 0), {10, 1}, {180, 4}})
        {
            archetype.Activity = activity;
            EXPECT_EQ(archetype.GetGroupActivity(), group) << activity;
        }
        archetype.Monetary = 101;
        EXPECT_EQ(archetype.GetGroupMonetary(), 4);
        EXPECT_EQ(PlayerArchetype::GetLoyaltyGroup(9), 3);
        archetype.Params = {{EArchetype::gold, 3, 1.2f}, {EArchetype::melt, 4, 1.3f}, {EArchetype::craft, 5, 1.5f}};
        EXPECT_EQ(archetype.GetArchtypeString(), "craft, melt");
        // Craft is still at index 2, so naming the strongest first did not reorder Params.
        EXPECT_EQ(archetype.Params[2].ToString(), "craft 150% (5)");

        Player player;
        EXPECT_EQ(PlayerArchetype::GetCombatSkillGroup(player), 0);
        player.Skill->Deaths = 5;
        EXPECT_EQ(PlayerArchetype::GetCombatSkillGroup(player), 1);
        player.Account.DaysInGame = 8;
        EXPECT_EQ(PlayerArchetype::GetStandingGroup(player), 2);
    }
}
