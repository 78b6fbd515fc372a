/*
 * Prepares battles for scripts and steers them. Calm and AddBuilding edit the map in the server's
 * profile, while the other helpers work on the running client through its global objects and so
 * need a world that is already open. Summon places an immortal creature by the hero, and Finish
 * makes it mortal again and lets the autopilot kill it. Long waits go through AwaitLong.
 */
#include "roads/BattleRoad.h"

#include "base/RunSeed.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/util/Util.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    MapPos Field(const BaseTerra& map)
    {
        return {map.GetCentrPos().X + 1, map.GetCentrPos().Y};
    }

    TerraDataBehaviour& Field()
    {
        return *ServerComponentsExt::GetTerra(Field(*GlobalMapGenerator2::Model));
    }

    Vector3 FieldCentre()
    {
        return ClientPositionExt::GetCentrPos(Field(*GlobalMapGenerator2::Model));
    }

    void Calm(Trelvane::Server::Profile& profile)
    {
        auto& map = profile.Map->Edit();
        // The land is freed while the list still tells who owns it. Cleared first, the list would
        // leave cells with an owner nobody could look up.
        for (const auto& boss : map.Bosses)
            for (const auto& cell : map.Map.GetTerras(boss->GetIdOwner()))
                cell->UnsetOwner();
        map.Bosses.clear();
        auto& reverse = map.Players.at(0)->Reverse;
        reverse.Attacks.clear();
        reverse.Total = 1;
        // Both times lie an hour ahead, so the peace lasts that hour and not for ever.
        reverse.LastEnd = reverse.NoAttackBefore = Times::After(Times::Hour);
    }

    void FixTheDice()
    {
        // These are three separate generators. One left out would roll differently from run to run
        // even under the same seed.
        for (auto* source : {&Chance::Source(), &Util::Rnd, &MathExtensions::Rnd})
            source->Seed(RunSeed::Value());
    }

    Person& HeroUnit()
    {
        return *PlayerLinks::PlayerPerson;
    }

    void SetAutopilot(bool isOn)
    {
        auto& options = PlayerOptions::I();
        options.AutoTarget = options.AutoRun = options.AutoCast = isOn;
    }

    EnemyProfile& Summon(EMob kind, float distance)
    {
        // The place is reckoned from where the hero stands at this moment, so he has to be moved
        // before the call and not after it.
        auto& mob = *Field().SpawnPoint()->InstantiateMob(Hero() + Vector3{distance, 0, 0}, kind, -1);
        mob.SetMoveTypeFreeMove();
        mob.Person->IsImmortal = true;
        return mob;
    }

    void Finish(ScriptedPlayer& player, Link<Person> unit)
    {
        unit->IsImmortal = false;
        HeroUnit().Rescue(); // with broken arms he would not fight
        // The old value is kept and put back at the end, so a script that had already spared the
        // hero finds him still spared.
        const bool wasSpared = std::exchange(HeroUnit().IsNoDamage, true);
        SetAutopilot(true);
        AwaitLong(player, "the death of " + NameOf(unit->Id), 3,
                  [&]
                  {
                      // The test does work too: each time it is asked, it presses the health down
                      // again and renews the target, so neither healing nor a change of target can
                      // drag the fight out. A unit that is gone altogether counts as dead.
                      if (unit && !unit->IsDead())
                      {
                          unit->SetHealthCoef(0.001F);
                          PlayerLinks::Detector->SetMainTarget(unit, true);
                      }
                      return !unit || unit->IsDead();
                  });
        SetAutopilot(false);
        HeroUnit().IsNoDamage = wasSpared;
    }

    Building& AddBuilding(Trelvane::Server::Profile& profile, EBuilding kind, int east, int north)
    {
        auto& map = profile.Map->Edit();
        const auto home = map.Players.at(0)->StartPosition;
        const auto building = MakeRef<Building>();
        building->Id = kind;
        building->Owner = profile.Id();
        building->HP = Building::MaxHP;
        // East goes to X and north to Z, while the height stays that of the start. From (100, 0,
        // 50), 5 east and 3 north give (105, 0, 53).
        std::tie(building->X, building->Y, building->Z) = std::tuple(home.x + east, home.y, home.z + north);
        map.Buildings.Add(building);
        return *building;
    }

    BuildingFrontController& ViewOf(EBuilding kind, size_t number)
    {
        return *BuildingExt::GetView(*PlayerModel::I->GetBuildings(kind).at(number));
    }

    void AwaitLong(ScriptedPlayer& player, const std::string& what, int minutes, const std::function<bool()>& test)
    {
        constexpr float turn = 50; // seconds; a single wait gives up after a minute
        // With three minutes of 60 seconds, left runs 130, 80, 30: three turns of 50 seconds, and
        // then the last wait below.
        for (float left = static_cast<float>(minutes * Times::Minute) - turn; left > 0 && !test(); left -= turn)
        {
            const float end = Times::TimeFromStartup + turn;
            // The clock ends a turn before the wait could give up, so a turn that brings nothing
            // is no failure.
            player.Await(what, [&] { return test() || Times::TimeFromStartup > end; });
        }
        // Only this wait can fail the script. If the test already holds, it has nothing to wait
        // for.
        player.Await(what, test);
    }
}
