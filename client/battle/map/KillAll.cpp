/*
 * Kills at one stroke either the units that are tied to a building or those that are not.
 */
#include "client/battle/map/KillAll.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "common/terra/buildings/Building.h"

namespace Trelvane::Client
{
    void KillAll(bool buildings)
    {
        // The loop walks a copy, so a death that changes the list cannot upset it.
        for (const auto& person : std::vector(PersonList::I().All)) // those who come of a death are spared
        {
            if (!person || person->IsMainPlayer || person->IsDead() || person->Id == EMob::Mahpella)
                continue;
            const BuildingFrontController* view = person->Building;
            // A null view marks a unit that is no building.
            if (buildings ? view && !view->Building->IsLanding() : !view)
                person->Death(nullptr, false);
        }
    }
}
