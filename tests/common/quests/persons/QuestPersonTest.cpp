/*
 * Checks the persons who give quests, from the table that describes them to their meeting with a
 * hero. QuestPersonsList parses or supplies the types, and a QuestPerson is built from a type with
 * a dialog queue of its own. QuestProfile creates a person at the first request and returns the
 * same one afterwards. QuestPersonTargets decides when a quest may be given.
 */
#include "common/quests/persons/QuestPerson.h"

#include <gtest/gtest.h>

#include "common/player/Times.h"
#include "common/quests/persons/QuestPersonTargets.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/MobTypeList.h"

namespace Trelvane::Common
{
    TEST(QuestPersonTest, RewardsOpenWithTrustAndStandByTheirDistanceFromTheTop)
    {
        QuestPersonType type;
        type.Rewards = {{0, EQuestReward::XP}, {50, EQuestReward::Gold}, {100, EQuestReward::Role}};
        EXPECT_EQ(type.GetActiveRewards(50).size(), 2u);
        // The place follows from the distance to the highest trust: 50 of 100 is half way down,
        // index 2 of 0 to 4. The entries point into type.Rewards, so that vector must stay
        // unchanged while the line is in use.
        const auto line = type.GetRewardsLine(5);
        EXPECT_EQ(line[0], &type.Rewards[2]);
        EXPECT_EQ(line[1], nullptr);
        EXPECT_EQ(line[2], &type.Rewards[1]);
        EXPECT_EQ(line[4], &type.Rewards[0]);
        EXPECT_TRUE(QuestPersonType().GetRewardsLine(0).empty());
    }

    TEST(QuestPersonTest, EachPersonHasAQueueOfHisOwn)
    {
        auto type = QuestPersonsList::Cap();
        // Set before the persons are made, because each copies the queue when it is constructed.
        type->NextDialogs = {{"First", "", ""}};
        QuestPerson one(type), other(type);
        one.AddNextDialogForce("Second", "", "");
        EXPECT_EQ(one.NextDialogs.size(), 2u);
        EXPECT_EQ(other.NextDialogs.size(), 1u);
        EXPECT_EQ(type->NextDialogs.size(), 1u);
    }

    TEST(QuestPersonTest, ATableGivesTraitsByColumnAndRefusesAMissingReward)
    {
        const std::string header = "Person\tDialogs\tRewards\tTrust\tRace\tClass\t\t\tGreed\tPower\n";
        // The blank dialog between the commas is dropped, and so is a trait of 0. The row of an
        // unknown person is skipped before its rewards are looked at, since an empty rewards
        // column throws for a known one.
        const auto persons = QuestPersonsList::ParseQuestPersons(
            header + "Maseru\tA, ,B\t10 XP,30 Gold\tsome\tAnimit\tWarrior\t\t\t0.5\t0\nNobody\t\t\t\t\t\n");
        ASSERT_EQ(persons.size(), 1u);
        const auto& maseru = *persons.at(EMob::Maseru);
        EXPECT_EQ(maseru.NextDialogs.size(), 2u);
        EXPECT_EQ(maseru.StartTrustToPlayer, 30);
        ASSERT_EQ(maseru.Traits.size(), 1u);
        EXPECT_EQ(maseru.Traits[0].T, ECharacterTrait::Greed);
        EXPECT_EQ(maseru.Traits[0].R, 0.5f);
        EXPECT_THROW(QuestPersonsList::ParseQuestPersons(header + "Maseru\t\t\t\t\t\t\t\t"), std::runtime_error);
        // An unknown trait in the header is refused too, even with no rows below it.
        EXPECT_THROW(QuestPersonsList::ParseQuestPersons("\t\t\t\t\t\t\t\tGred"), std::runtime_error);
    }

    TEST(QuestPersonTest, WhoeverJoinsThePlayerCanBeSpokenTo)
    {
        QuestProfile profile;
        for (const auto& person : MobTypeList::Get().QuestPersons)
            EXPECT_TRUE(profile.GetAddQuestPerson(person->Id)) << NameOf(person->Id);
    }

    TEST(QuestPersonTest, AQuestComesFromTheStockOrWhenItsTimeHasCome)
    {
        QuestPersonTargets argus{.Id = EMob::GeneralArgus, .NextQuest = Times::Now - 1};
        EXPECT_TRUE(argus.CanGiveQuest());
        argus.OnGiveQuest();
        EXPECT_FALSE(argus.CanGiveQuest());
        EXPECT_EQ(argus.NextQuest, Times::Now + 4 * 3600);
        // A quest in stock overrides the waiting time that was just set to four hours, counted in
        // seconds.
        argus.Quests = 1;
        EXPECT_TRUE(argus.CanGiveQuest());
    }

    TEST(QuestPersonTest, AHeroMeetsEachPersonOnce)
    {
        QuestProfile profile;
        const auto captain = profile.GetAddQuestPerson(EMob::Capitan);
        ASSERT_NE(captain, nullptr);
        EXPECT_EQ(profile.GetAddQuestPerson(EMob::Capitan), captain);
        // Ids that yield no person give null and leave no entry, so the size stays at 1.
        EXPECT_EQ(profile.GetAddQuestPerson(EMob::No), nullptr);
        EXPECT_EQ(profile.GetAddQuestPerson(EMob::BugTank), nullptr);
        EXPECT_EQ(profile.QuestPersons.size(), 1u);
    }
}
