// One sees who strikes whom, and who is stunned, burning or dead.

#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/map/KillAll.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/abilities/UsePanelController.h"
#include "common/player/rewards/Lootbox.h"
#include "platform/maths/Chance.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class FightRoadTest : public WorldRoad
        {
        };

        // One that outlasts the pictures.
        Link<Person> Tough(EMob kind, float distance)
        {
            // The flag is set right after the summoning, before the script waits again, so this
            // one can be hurt but not killed while the pictures are taken. The test clears it when
            // he may die.
            auto& unit = *Summon(kind, distance).GetComponent<Person>();
            unit.IsImmortal = true;
            return &unit;
        }

        bool ArePrizesShown()
        {
            return UIObjects::IsActive<LootboxUIController>();
        }
    }

    TEST_P(FightRoadTest, AHeroFightsWhatComesForHim)
    {
        // The box gets its id before the profile is made, because the script later opens it by
        // that id. The script keeps a copy of the id, not the box.
        const auto box = Lootbox::GetOpros();
        box->NewId();
        MakeHero(
            [&box](auto& profile)
            {
                Calm(profile);
                profile.Boxes->List = {box};
            });
        ASSERT_TRUE(PlayInWorld(
            [id = box->_id](ScriptedPlayer& player)
            {
                AwaitLand(player);
                FixTheDice();
                const auto areAbilitiesShown = [] { return UsePanelController::I->Root->IsActive(); };
                // The abilities must be seen first. Otherwise the wait for the fold would be met
                // at once by a console that had not yet appeared.
                player.Await("the abilities", areAbilitiesShown);
                AwaitLong(player, "the idle console to fold", 2, [&] { return !areAbilitiesShown(); });
                // Opened before the fight, so that prizes are on the screen when the enemies come:
                // the blows must hide them, and the end of the battle must bring them back.
                ServerController::Game->SendOpenLootbox(id);
                player.Await("the prizes", &ArePrizesShown);
                PutHero(player, FieldCentre());
                HeroUnit().IsImmortal = true;
                const auto bug = Tough(EMob::BugWarrior, -3), shooter = Tough(EMob::BugShooter, -6);
                player.Await("blows on both sides",
                             [&] { return bug->GetHealthCoef() < 1 && HeroUnit().GetHumanoidHealthAvgCoef() < 1; });
                EXPECT_FALSE(ArePrizesShown()) << "he sees whom he fights";
                player.Await("the abilities", areAbilitiesShown);
                player.Look("Blow", 0.2F);

                // This has to follow the blows on both sides, because that wait needs the hero's
                // health to fall below full.
                HeroUnit().SetHealthCoef(1);
                HeroUnit().IsNoDamage = true;
                shooter->Stun(20);
                // Up to ten taps, a second apart, ending with the first that selects the shooter.
                // The check after the loop tells success from ten misses.
                for (int tap = 0; tap < 10 && RTSTarget::SelectedEnemy() != shooter.Get(); ++tap)
                {
                    TapWorld(player, shooter->GetObject()); // one of the wave may be passing before it
                    player.Wait(1);
                }
                EXPECT_EQ(RTSTarget::SelectedEnemy(), shooter.Get());
                shooter->AddBuff(PersonBuff::DotDamage(6, 6, false), &HeroUnit());
                player.Look("StunnedAndBurning", 1.2F);

                player.Tap("#Fan");
                player.Look("Characteristics", 2);
                player.Tap("#Fan");

                bug->IsImmortal = shooter->IsImmortal = false;
                SetAutopilot(true);
                // A link that has become empty counts as dead too, for a body may be gone by the
                // time the condition is looked at.
                AwaitLong(player, "both to die", 4,
                          [&] { return (!bug || bug->IsDead()) && (!shooter || shooter->IsDead()); });
                player.Look("Dead");
                SetAutopilot(false);
                KillAll(false); // an ally who goes on with the next wave would keep the battle from its end
                PutHero(player, Home());
                AwaitLong(player, "the prizes again", 2, &ArePrizesShown);
            }));
    }

    WALK(FightRoadTest, Once)
}
