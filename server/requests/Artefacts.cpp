/*
 * Handles what a player does with the artefacts of the map he is on: remove, combine, change, turn
 * into loot, or buy a slot. The handlers alter the set of the holding in place and, on success,
 * end in SendSet, so that the client's list matches the places its next request will name. A
 * refusal sends no set.
 */
#include <iterator>

#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"

// The artefacts at work on a map. Requests name one by its place in the list that the player was sent last.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Returns a reference, so that changes land in the holding itself. It needs a player on a
        // map, which is why the requests below are registered with OnMap.
        ArtBonuses& SetOf(Request& request)
        {
            return *request.Holding().ArtBonuses;
        }

        Outcome SendSet(Request& request)
        {
            request.Send(EventCode::ArtBonuses, SetOf(request));
            return Done;
        }

        Outcome Remove(Request& request, int index)
        {
            return SetOf(request).Remove(index) ? SendSet(request) : Failed("there is no such artefact");
        }

        Outcome Combine(Request& request, int index)
        {
            return SetOf(request).TryCombine(index) ? SendSet(request) : Failed("it takes three equal artefacts");
        }

        // The place is ignored and is there only because table.Id takes handlers of this shape.
        // The set goes out whatever TryChange returns.
        Outcome DropExpired(Request& request, int)
        {
            SetOf(request).TryChange();
            return SendSet(request);
        }

        // A spherite turns one back into the collection that it was made of and that outlasts the map; never into more
        // than went into it.
        Outcome PutIntoLoot(Request& request, int index)
        {
            auto& set = SetOf(request);
            if (request.ReadParams().GetBuildings()->GetAllBuildingsOfTypeCount(EBuilding::SSpherite) == 0)
                return Failed("it takes a spherite");
            // The index comes from the client and the access below does not check it, so both ends
            // are tested here: with 3 artefacts only 0 to 2 pass.
            if (index < 0 || index >= std::ssize(set.Bonuses))
                return Failed("there is no such artefact");
            // A copy, since Remove takes the element out of the set while its Id and multiplier
            // are still needed.
            const auto taken = set.Bonuses[static_cast<size_t>(index)];
            set.Remove(index);
            auto& collection = request.Player().Unlock;
            // The multiplier is the amount: an artefact with a multiplier of 3 adds 3 under its
            // Id.
            collection.Add(taken.Id, taken.GetEffectMultipliler());
            request.Send(EventCode::Unlocks, collection);
            return SendSet(request);
        }

        Outcome BuySlot(Request& request)
        {
            auto& set = SetOf(request);
            if (!request.Player().TryBuy(ECurrency::Crystal, set.GetBuyCost()))
                return TooDear;
            if (!set.TryBuy())
                return Failed("all slots are at work");
            // Both the crystals and the slots have changed, so the client gets both.
            SendCurrencies(request);
            return SendSet(request);
        }
    }

    void AddArtefactRequests(RequestTable& table)
    {
        using Code = OperationCode;
        table.Id(Code::ArtBonusRemove, EAsker::OnMap, &Remove);
        table.Id(Code::ArtBonusCombine, EAsker::OnMap, &Combine);
        table.Id(Code::ArtBonusChange, EAsker::OnMap, &DropExpired);
        table.Id(Code::ArtToLoot, EAsker::OnMap, &PutIntoLoot);
        table.Command(EServerCommand::ArtBonusBuy, EAsker::OnMap, &BuySlot);
    }
}
