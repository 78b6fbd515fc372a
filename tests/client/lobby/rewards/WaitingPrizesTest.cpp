#include "client/lobby/rewards/WaitingPrizes.h"

#include "client/ClientFixture.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "common/player/rewards/Lootbox.h"

namespace Trelvane::Client
{
    using WaitingPrizesTest = ClientFixture;

    TEST_F(WaitingPrizesTest, PrizesBelongToTheirOwnBattleHoweverLongTheyWait)
    {
        auto& battles = Object::Create().AddComponent<SpawnSystem>();
        const auto ofVictory = MakeRef<Lootbox>(), ofDefeat = MakeRef<Lootbox>();

        battles.IsWon = true;
        WaitingPrizes::NoteBattle(ofVictory);
        battles.IsWon = false;
        WaitingPrizes::NoteBattle(ofVictory); // he can choose only now
        EXPECT_TRUE(WaitingPrizes::AreOfVictory(ofVictory));

        WaitingPrizes::NoteBattle(ofDefeat);
        battles.IsWon = true;
        WaitingPrizes::NoteBattle(ofDefeat);
        EXPECT_FALSE(WaitingPrizes::AreOfVictory(ofDefeat));
    }
}
