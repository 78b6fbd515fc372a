// One sees who strikes whom, and who is stunned, burning or dead.

#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/RTSTarget.h"
#include "platform/maths/Chance.h"
#include "roads/BattleRoad.h"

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
            auto& unit = *Summon(kind, distance).GetComponent<Person>();
            unit.IsImmortal = true;
            return &unit;
        }
    }

    TEST_P(FightRoadTest, AHeroFightsWhatComesForHim)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                AwaitLand(player);
                FixTheDice();
                PutHero(player, FieldCentre());
                HeroUnit().IsImmortal = true;
                const auto bug = Tough(EMob::BugWarrior, -3), shooter = Tough(EMob::BugShooter, -6);
                player.Await("blows on both sides",
                             [&] { return bug->GetHealthCoef() < 1 && HeroUnit().GetHumanoidHealthAvgCoef() < 1; });
                player.Look("Blow", 0.2F);

                HeroUnit().SetHealthCoef(1);
                HeroUnit().IsNoDamage = true;
                shooter->Stun(20);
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
                AwaitLong(player, "both to die", 4,
                          [&] { return (!bug || bug->IsDead()) && (!shooter || shooter->IsDead()); });
                player.Look("Dead");
            }));
    }

    WALK(FightRoadTest, Once)
}
