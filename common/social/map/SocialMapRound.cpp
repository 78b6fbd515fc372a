/*
 * Plays one round of the map: monsters move, strike, fall away and merge, then each player's
 * persons travel and the player gets its own round, and last the buildings take theirs and are
 * tested. The order matters, as the tests are given players whose persons have already moved, and
 * buildings that monsters have already struck. MovePersons counts down travel times and joins
 * stacks that have become the same on arrival.
 */
#include <algorithm>

#include <fmt/format.h>

#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/CLog.h"

// One round of the map: monsters first, then persons and players, then buildings.
namespace Trelvane::Common
{
    void SocialMapInfo::Raund()
    {
        MoveMonsters();
        RemoveSpentMonsters();
        MergeMonsters();

        for (const auto& group : Players)
            for (const auto& player : group->Players)
            {
                MovePersons(*player);
                player->Raund();
                player->CountClickMonster[3] = group->Brigada.Titans;
            }

        const auto players = GetAllPlayers();
        for (const auto& biom : BuildingBiomsData)
        {
            if (!biom->building)
            {
                CLog::Error("SocialRaund: buildings.building == null");
                continue;
            }
            biom->building->Raund();
            RaundForTest(players, *biom->building);
        }
        for (const auto& building : MineOrLair)
        {
            building->Raund();
            RaundForTest(players, *building);
        }
    }

    void SocialMapInfo::MovePersons(SocialMapPlayer& player)
    {
        auto& persons = player.Persons;
        std::vector<Ref<SocialPerson>> toMerge;
        for (const auto& person : persons)
        {
            // Exchange stays set through the round of arrival and is cleared in the next. With
            // Time 2, one round leaves 1, the second arrives and the third clears it.
            if (person->Exchange && person->Time == 0)
                person->Exchange = false;
            CLOG(Info,
                 fmt::format("Raund SocBiom Time pers. From {0} To {1}, IsInBiom={2}, Time={3}", NameOf(person->Prev),
                             NameOf(person->Next), person->IsInBiom() ? "True" : "False", person->Time));
            if (person->IsInBiom())
                continue;
            person->Exchange = true;
            if (--person->Time > 0)
                continue;
            person->Position = person->Next;
            person->Time = 0;
            // The count includes the person itself. Joining waits until after the loop, since
            // erasing from persons here would invalidate the iteration.
            if (std::ranges::count_if(persons, [&](const auto& other) { return other->IsSameStack(*person); }) > 1)
                toMerge.push_back(person);
        }
        CLOG(Info, fmt::format("SocialMap Person: {0}", toMerge.size()));

        // The stack that stays is the later one in the list.
        for (const auto& person : toMerge)
        {
            const auto isSame = [&](const auto& other) { return other->IsSameStack(*person); };
            const auto found = std::ranges::find_if(persons, isSame);
            const auto next = std::find_if(std::next(found), persons.end(), isSame);
            CLOG(Info, fmt::format("SocialMap Person: {0}{1}", person->Name, NameOf(person->Position)));
            CLOG(Info, fmt::format("SocialMap Person: {0}", (*found)->Count));
            if (next == persons.end())
                continue; // merged already, together with another one that arrived
            (*next)->Count += (*found)->Count;
            // Stacks of 3 and 5 have become one of 8 by now, so erasing the earlier one loses
            // nobody.
            persons.erase(found);
        }
    }
}
