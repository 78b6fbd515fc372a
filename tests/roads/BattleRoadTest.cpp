// A hero fights for a terra, falls and returns, and holds his own land.

#include "roads/BattleRoad.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/PlayerModel.h"
#include "client/toolkit/PlayerLinks.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class BattleRoadTest : public WorldRoad
        {
        };

        bool HasWave()
        {
            return !Field().SpawnPoint()->LivingMobs().empty();
        }

        // Whether he would have lived is the fairness test's question.
        void ClearTheField(ScriptedPlayer& player)
        {
            HeroUnit().IsImmortal = true;
            PutHero(player, FieldCentre());
            player.Look("Spheres");
            player.Await("the first wave", HasWave);
            SetAutopilot(true);
            player.Await("the battle", [] { return PlayerLinks::IsBattle; });
            player.Look("Wave", 4);
            // The autopilot goes only for whom he sees.
            const auto isCleared = []
            {
                if (!PlayerLinks::Detector->MainTarget() && HasWave())
                    PlayerLinks::PlayerOriginal->SetMovementTarget(Field().SpawnPoint()->Mobs[0]->Person->Position(),
                                                                   EMoveState::ToClick);
                return Field().Data->TV <= 0 && !HasWave();
            };
            AwaitLong(player, "the last enemy's death", 5, isCleared);
            player.Look("Cleared");
        }

        void TakeThePrize(ScriptedPlayer& player)
        {
            AwaitLong(player, "the prize", 2, [&] { return player.Sees("#Expand"); });
            SetAutopilot(false);
            player.Look("Victory");
            player.Tap("#Buy");
            player.Tap("#Take");
            player.AwaitServer([] { return PlayerModel::I->Player->LootboxesOpen == 1; });
        }

        void FallAndReturn(ScriptedPlayer& player)
        {
            HeroUnit().IsImmortal = false;
            HeroUnit().IsCanAttack = false;
            for (int i = 0; i < 3; ++i)
                Summon(EMob::BugWarrior, 2);
            player.Await("his fall",
                         []
                         {
                             if (!HeroUnit().IsDead())
                                 HeroUnit().SetHealthCoef(0.001F);
                             return HeroUnit().IsDead();
                         });
            player.Await("#Essence");
            player.Look("Defeat");
            player.Tap("#Life");
            player.Await("his return", [] { return !HeroUnit().IsDead() && HeroUnit().GetDistance(Home()) < 8; });
            player.Look("Back", 3);
        }
    }

    TEST_P(BattleRoadTest, AHeroClearsATerraKeepsThePrizeFallsAndReturns)
    {
        static constexpr int Lives = 3;
        MakeHero(
            [](auto& profile)
            {
                Calm(profile);
                auto& money = profile.Player->Currencies;
                money.AddMoney(ECurrency::Life, Lives - money.GetMoney(ECurrency::Life));
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                ClearTheField(player);
                TakeThePrize(player);
                FallAndReturn(player);
            }));
        Arrange(
            [](auto& profile)
            {
                EXPECT_GT(profile.CurrentHero()->KillCount, 0);
                EXPECT_EQ(profile.Player->LootboxesOpen, 1);
                EXPECT_EQ(profile.Player->Currencies.GetMoney(ECurrency::Life), Lives - 1);
            });
    }

    WALK(BattleRoadTest, Twice)
}
