// A hero fights for a terra, falls and returns, and holds his own land.

#include "roads/BattleRoad.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/core/player/PlayerModel.h"
#include "client/quests/NotificationController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/PlayerOptions.h"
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

        bool IsPrizeShown(ScriptedPlayer& player)
        {
            return player.Sees("#Expand") || player.Sees("#Take");
        }

        void TakeThePrize(ScriptedPlayer& player)
        {
            const auto gold = [] { return PlayerModel::I->Player->Currencies.GetMoney(ECurrency::Gold); };
            KillAll(false); // an ally who fights on would keep the battle from its end
            AwaitLong(player, "the prize", 2, [&] { return IsPrizeShown(player); });
            player.Look("Prize", 3);
            EXPECT_FALSE(UIPlayController::I->Notification->IsActive()); // news waits until he has chosen
            const int before = gold();
            player.Tap("#Take"); // the points that are not spent come as gold
            player.Await("the gold", [&] { return gold() > before; });
            player.AwaitGone("#Take");
            player.Wait(2);
            if (player.Sees("#Melt")) // a long pause between two waves ends a battle, which then has its own box
                player.Tap("#Close");
        }

        // Whether he would have lived is the fairness test's question.
        void ClearTheField(ScriptedPlayer& player)
        {
            HeroUnit().IsNoDamage = true; // with broken arms he would not fight on
            PutHero(player, FieldCentre());
            Field().SpawnPoint()->BossState = EBossState::None; // one may lie in wait, by chance
            if (const auto sphere = Field().SpawnPoint()->BossSphere)
                sphere->Disable();
            player.Look("Spheres");
            player.Await("the first wave", HasWave);
            SetAutopilot(true);
            player.Await("the battle", [] { return PlayerLinks::IsBattle; });
            player.Look("Wave", 4);
            // The autopilot goes only for whom he sees, and a wave comes only while somebody is there.
            const auto isCleared = []
            {
                const bool isOver = Field().Data->TV <= 0 && !HasWave();
                if (!PlayerLinks::Detector->MainTarget() && !isOver)
                    PlayerLinks::PlayerOriginal->SetMovementTarget(
                        HasWave() ? Field().SpawnPoint()->Mobs[0]->Person->Position() : FieldCentre(),
                        EMoveState::ToClick);
                return isOver;
            };
            AwaitLong(player, "the last enemy's death", 15, isCleared);
            SetAutopilot(false); // or he would go on to the next terra
            player.Look("Cleared");
        }

        void FallAndReturn(ScriptedPlayer& player)
        {
            HeroUnit().IsNoDamage = false;
            HeroUnit().IsCanAttack = false;
            std::vector<Link<Person>> beetles;
            for (int i = 0; i < 3; ++i)
            {
                auto& beetle = Summon(EMob::BugWarrior, 2);
                beetle.SetMoveTypeToPoint(Hero()); // behind a rock he would see nobody, and stay there
                beetles.emplace_back(beetle.Person);
            }
            player.Await("his fall",
                         [&]
                         {
                             for (const auto& beetle : beetles)
                                 beetle->Rescue(); // an ally breaks their arms, and then their blows are worth nothing
                             if (!HeroUnit().IsDead())
                                 HeroUnit().SetHealthCoef(0.001F);
                             return HeroUnit().IsDead();
                         });
            KillAll(false); // or they would follow him home
            player.Await("#Essence");

            player.Tap("#Life");
            player.Await("his return", [] { return !HeroUnit().IsDead() && HeroUnit().GetDistance(Home()) < 8; });
            player.Look("Back", 3);
        }
    }

    TEST_P(BattleRoadTest, AHeroClearsATerraTakesThePrizeFallsAndReturns)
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
                FixTheDice();
                ClearTheField(player);
                TakeThePrize(player);
                FallAndReturn(player);
            }));
        Arrange(
            [](auto& profile)
            {
                EXPECT_GT(profile.CurrentHero()->KillCount, 0);

                EXPECT_EQ(profile.Player->Currencies.GetMoney(ECurrency::Life), Lives - 1);
            });
    }

    WALK(BattleRoadTest, Once)
}
