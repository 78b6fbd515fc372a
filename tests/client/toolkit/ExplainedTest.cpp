/*
 * Checks that a note on what has been explained outlives the reset of a run's statics, and that it
 * belongs to the player's id and to one key.
 */
#include "client/toolkit/Explained.h"

#include "client/ClientFixture.h"

namespace Trelvane::Client
{
    using ExplainedTest = ClientFixture;

    TEST_F(ExplainedTest, EachPlayerIsToldOnceHoweverOftenTheGameStarts)
    {
        EXPECT_FALSE(Explained::Is("LandGrows"));
        Explained::Note("LandGrows");
        Statics::Reset(Statics::EScope::Run);
        EXPECT_TRUE(Explained::Is("LandGrows"));
        EXPECT_FALSE(Explained::Is("BattleSphere"));
        Model().Player->_id = "another";
        EXPECT_FALSE(Explained::Is("LandGrows"));
    }
}
