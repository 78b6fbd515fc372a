/*
 * Checks a player's entry on the social map against the state of his account. The constructor
 * makes a person for each hero and one stack each for officers and soldiers. GetInfoPlayer later
 * brings these into line with the account without disturbing those who are away from home. Raund
 * counts rounds and renews the actions, and GetPlaceofDifficult picks a free place for a level.
 */
#include "common/social/SocialMapPlayer.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        // Starts each test with two heroes, 3 officers and 10 loyalists, so a fresh entry has four
        // persons: Ann, Bob, the officers at index 2 and the soldiers. The loyalists of the
        // counters appear as soldiers.
        struct SocialMapPlayerTest : testing::Test
        {
            PlayerParams Params{MakeRef<Player>(), MakeRef<TerraPlayer>(), MakeRef<BaseTerra>()};

            SocialMapPlayerTest()
            {
                Params.Player->_id = Params.TerraPlayer->_id = "p";
                AddHero("Ann", 3);
                AddHero("Bob", 7);
                SetUnits(3, 10);
            }

            void AddHero(const std::string& name, int level)
            {
                auto hero = MakeRef<Character>();
                hero->Name = name;
                hero->Level = level;
                Params.Player->Characters.push_back(hero);
            }

            void SetUnits(int officers, int loyalists)
            {
                Params.TerraPlayer->Counters.Officers = officers;
                Params.TerraPlayer->Counters.Loyalists = loyalists;
            }

            // Gives the sizes of the stacks in the order of Persons, so a stack that is away and
            // one at home can be told apart.
            static std::vector<int> Counts(const SocialMapPlayer& entry, ESocialPerson kind)
            {
                std::vector<int> counts;
                for (const auto& person : entry.Persons)
                    if (person->IsKind(kind))
                        counts.push_back(person->Count);
                return counts;
            }
        };
    }

    TEST_F(SocialMapPlayerTest, LandsWithAllHisPersons)
    {
        const SocialMapPlayer entry(Params, 2, {});
        ASSERT_EQ(entry.Persons.size(), 4u);
        EXPECT_EQ(entry.Persons[0]->Name, "Ann");
        EXPECT_EQ(entry.Persons[0]->Position, EBiom::Seven);
        EXPECT_TRUE(entry.Persons[0]->IsInBiom());
        EXPECT_EQ(entry.LimitOfAction, 75);
    }

    TEST_F(SocialMapPlayerTest, FindsAPlaceForHisLevel)
    {
        // 0 means that there is no place. The last argument lists the places already taken: level
        // 5 gets 5, then 8, and then nothing. No memory is kept between calls, as the repeated
        // call at the end shows.
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 4, {}), 0);
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 5, {}), 5);
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 5, {5}), 8);
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 5, {5, 8}), 0); // no such place is left
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 13, {0}), 1);
        EXPECT_EQ(SocialMapPlayer::GetPlaceofDifficult(1, 5, {}), 5); // free again on the next map
    }

    TEST_F(SocialMapPlayerTest, RefreshNeitherMakesNorLosesUnits)
    {
        SocialMapPlayer entry(Params, 2, {});
        const auto officers = entry.Persons[2];
        officers->PersonMoveBiom(EBiom::Eight, 2);

        // 5 officers less the 3 who are away leave 2, who form a second stack at home. Refreshing
        // again must not add them once more.
        SetUnits(5, 10);
        entry.GetInfoPlayer(Params); // the stack is away: only the new ones wait at home
        EXPECT_EQ(Counts(entry, ESocialPerson::Officers), (std::vector{3, 2}));
        entry.GetInfoPlayer(Params);
        EXPECT_EQ(Counts(entry, ESocialPerson::Officers), (std::vector{3, 2}));

        // Of the 5 officers 4 must go: the 2 at home first, then 2 of the 3 who are away. The
        // emptied stack stays in the list with a count of 0.
        SetUnits(1, 10);
        entry.GetInfoPlayer(Params); // those at home go first
        EXPECT_EQ(Counts(entry, ESocialPerson::Officers), (std::vector{1, 0}));
        EXPECT_EQ(Counts(entry, ESocialPerson::Soldiers), std::vector{10});
    }

    TEST_F(SocialMapPlayerTest, RefreshFollowsTheHeroes)
    {
        SocialMapPlayer entry(Params, 2, {});
        // Ann must leave before the account is changed. Bob is still at home when he disappears
        // from it, so the refresh removes him.
        entry.Persons[0]->PersonMoveBiom(EBiom::Eight, 2);
        Params.Player->Characters.clear();
        AddHero("Eve", 5);
        entry.GetInfoPlayer(Params);

        std::vector<std::string> heroes;
        for (const auto& person : entry.Persons)
            if (person->IsKind(ESocialPerson::Hero))
                heroes.push_back(person->Name);
        EXPECT_EQ(heroes, (std::vector<std::string>{"Ann", "Eve"})); // Ann is away and stays
    }

    TEST_F(SocialMapPlayerTest, ActionsRenewEveryFifthRound)
    {
        SocialMapPlayer entry(Params, 2, {});
        // Emptied by hand, so that the renewal in the fifth round can be seen.
        entry.LimitOfAction = 0;
        for (int i = 0; i < 4; ++i)
            entry.Raund();
        EXPECT_EQ(entry.LimitOfAction, 0);
        entry.Raund();
        EXPECT_EQ(entry.LimitOfAction, 75);
    }
}
