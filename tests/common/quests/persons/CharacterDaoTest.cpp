/*
 * Checks the two opposed lines of a character's way and their effect on a person's trust. A gain
 * in a trait moves the line that holds it, a run of gains wears down the other line, and the
 * balance of both is what GetDao returns. When a person is passed along, that balance also weighs
 * in his change of trust.
 */
#include "common/quests/persons/CharacterDao.h"

#include <gtest/gtest.h>

#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"

namespace Trelvane::Common
{
    using enum ECharacterTrait;

    TEST(CharacterDaoTest, PointsUnlockTraitsInTheirOrder)
    {
        DaoLine line{.Dao = 4, .Traits = {Greed, Power, Protest}};
        EXPECT_TRUE(line.IsCurrentTrait(Greed));
        EXPECT_FALSE(line.IsCurrentTrait(Power));
        line.Dao = 15;
        EXPECT_TRUE(line.IsCurrentTrait(Protest));
        EXPECT_FALSE(line.IsCurrentTrait(Mercy));
    }

    TEST(CharacterDaoTest, ThreeGainsInARowWearTheOtherLineDown)
    {
        auto way = QuestPersonsList::Glingor();
        way.DaoDown.Dao = 2;
        way.AddDao(Greed, 1, nullptr);
        way.AddDao(Greed, 1, nullptr);
        // The loss breaks the run of two, so the next two gains are not enough either. The third
        // after it takes a point from DaoDown and clears Nonstop. DaoUp ends at 1 + 1 - 1 + 1 + 1
        // + 1 = 4, and 4 - 1 gives the balance of 3.
        way.AddDao(Greed, -1, nullptr); // starts the count again
        way.AddDao(Greed, 1, nullptr);
        way.AddDao(Greed, 1, nullptr);
        EXPECT_EQ(way.DaoDown.Dao, 2);
        way.AddDao(Greed, 1, nullptr);
        EXPECT_EQ(way.DaoDown.Dao, 1);
        EXPECT_EQ(way.DaoUp.Nonstop, 0);
        EXPECT_EQ(way.GetDao(), 3);
    }

    TEST(CharacterDaoTest, TrustFollowsThePersonsRelationToTheTrait)
    {
        auto type = QuestPersonsList::Cap();
        type->Traits = {{Greed, 1}, {Indifference, -1.5f}};
        QuestPerson person(type);

        auto way = QuestPersonsList::Glingor();
        way.DaoUp.Dao = 2;
        way.AddDao(Greed, 2, &person); // to a balance of 4: 1.5 * 2 * 4 + 10
        EXPECT_EQ(person.TrustToPlayer, 30 + 22);

        way.AddDao(Mercy, 5, &person); // on neither line, and nothing to him
        EXPECT_EQ(way.GetDao(), 4);
        EXPECT_EQ(way.Last, Mercy);
        EXPECT_EQ(person.TrustToPlayer, 52);

        // Called directly, the change is the amount times the relation: 10 * -1.5 = -15, from 52
        // to 37.
        person.AddDao(Indifference, 10);
        EXPECT_EQ(person.TrustToPlayer, 37);
    }
}
