// One sees who strikes whom, and who is stunned, burning or dead.

#include "client/battle/buffs/PersonBuff.h"
#include "client/toolkit/PlayerLinks.h"
#include "roads/BattleRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class FightRoadTest : public WorldRoad
        {
        };
    }

    TEST_P(FightRoadTest, AHeroFightsWhatComesForHim)
    {
        MakeHero(Calm);
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                AwaitLand(player);
                SetAutopilot(true);
                HeroUnit().IsImmortal = true;
                const Link<Person> bug = Summon(EMob::BugWarrior, 4).GetComponent<Person>();
                player.Await("a blow that lands", [&] { return bug->GetHealthCoef() < 1; });
                player.Look("Blow", 0.2F);

                const Link<Person> shooter = Summon(EMob::BugShooter, -4).GetComponent<Person>();
                player.Wait(0.5F);
                shooter->Stun(3);
                shooter->AddBuff(PersonBuff::DotDamage(4, 4, false), &HeroUnit());
                player.Look("StunnedAndBurning");

                AwaitLong(player, "both to die", 4,
                          [&] { return (!bug || bug->IsDead()) && (!shooter || shooter->IsDead()); });
                player.Look("Dead");
            }));
    }

    WALK(FightRoadTest, Once)
}
