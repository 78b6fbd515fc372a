// What older saves lack is made up when a player enters his map. Done twice it changes nothing.

#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/base/Base.h"
#include "server/maps/Maps.h"
#include "server/quests/Quests.h"

namespace Trelvane::Server
{
    using namespace Common;

    void MendOldMap(Request& request)
    {
        const auto told = request.Events.size();
        for (const auto& hero : request.Player().Characters)
            if (!hero->Dao)
                hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::GetDao(hero->HeroType));
        if (const int league = request.ReadHolding().Counters.League; request.ReadTerra().League != league)
            request.Terra().League = league;
        for (const auto& building : request.Buildings().Buildings)
            if (building->IsOwnedBy(request.Me().Id()) && !building->E)
                PrepareEffects(request, *building);
        // A plate once stood in the way, as a building does.
        for (const auto& building : BaseBuildings::List(request.ReadTerra().Buildings.Buildings))
            if (building->Id == EBuilding::ZPlate)
            {
                request.Buildings().Destroy(building);
                request.Buildings().Walls.push_back(building);
            }
        DropNanites(request);
        UpdateCapsules(request);
        request.Holding().ProgressTree->OpenDueNodes(0);
        Quests::AddWonTargets(request);
        for (const auto& quest : request.Holding().Dayliks->Dayliks)
            Quests::ChooseWords(*quest);
        request.Events.resize(told); // he gets all of it with his map
    }
}
