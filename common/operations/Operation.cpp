/*
 * Holds the parties that take part in a running operation, one for each player under his id. A
 * party is made by CreateParty and sent on its way by StartOperation; RemoveParty takes it out
 * again. ToSend and GetInfo turn the current state into what a single player sees and into totals.
 */
#include "common/operations/Operation.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationInfo.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationTypeData.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(Operation, OperationInfo)

    Operation::Operation(const OperationType& type, int startTime)
    {
        Start = startTime;
        Id = type.Id;
        // One encounter for each point in the same order, so the number of a point is also the
        // index of its encounter.
        for (size_t i = 0; i < type.Points.size(); ++i)
            Encounters.push_back(MakeRef<OperationEncounter>());
        // Needs a type with at least one point. The start counts as captured, so OpenEncounters
        // passes it over.
        Encounters.front()->Id = EOperationEncounter::Start;
        Encounters.front()->State = EOperationEncounterState::Captured;
    }

    Ref<OperationParty> Operation::GetParty(const Player& player) const
    {
        return GetParty(player._id);
    }

    Ref<OperationParty> Operation::GetParty(const std::string& playerId) const
    {
        return CollectionsExtensions::TryGetValueOrDefault(Parties, playerId);
    }

    std::vector<Ref<OperationParty>> Operation::GetPartiesInEncounter(int pos) const
    {
        std::vector<Ref<OperationParty>> in;
        // Defeated parties stay in Parties but no longer count as being in an encounter.
        for (const auto& [player, party] : Parties)
            if (party->IsInEncounter(pos) && party->State != EOperationPartyState::Defeat)
                in.push_back(party);
        return in;
    }

    void Operation::SetParty(Ref<OperationParty> party)
    {
        // The place is looked up first, because the party's id can no longer be read after the
        // move. An earlier party of the same player is replaced.
        auto& place = Parties[party->PlayerId];
        place = std::move(party);
    }

    void Operation::RemoveParty(const std::string& playerId)
    {
        Parties.erase(playerId);
    }

    Ref<OperationParty> Operation::CreateParty(Player& p, TerraPlayer& tp)
    {
        const auto party = OperationParty::CreateParty(Type(), p, tp);
        // No party may come back; then nothing is stored, and the caller gets the empty result.
        if (party)
            SetParty(party);
        return party;
    }

    void Operation::StartOperation(const Ref<OperationParty>& party, int targetPos)
    {
        // A negative target means that the party finds its own way, beginning with point 1; 0 or
        // more names the point to go to.
        party->Target = targetPos < 0 ? 1 : targetPos;
        party->State = targetPos < 0 ? EOperationPartyState::Auto : EOperationPartyState::Target;
        party->StartMoveTime = Times::Now;
        party->UpdateMaxCp();
        SetParty(party);
        // Counts starts, not parties present: it does not fall when a party is removed.
        ++PartiesEnter;
    }

    Ref<PlayerOperation> Operation::ToSend(const std::string& playerId) const
    {
        // A player without a party still gets the operation, with an empty party.
        return MakeRef<PlayerOperation>(*this, GetParty(playerId));
    }

    OperationInfo Operation::GetInfo() const
    {
        OperationInfo info;
        info.Id = Id;
        info.Players = static_cast<int>(Parties.size());
        // Adds up heads, not members: a dron with a Count of 3 and two others with 1 and 2 give 3
        // Drons and 3 Mobs. Whoever is not a dron counts as a mob.
        for (const auto& [player, party] : Parties)
            for (const auto& member : party->Members)
                (member->IsDron() ? info.Drons : info.Mobs) += member->Count;
        return info;
    }

    std::string Operation::ToString() const
    {
        return fmt::format("{0} En{1} Pa{2}", NameOf(Id), Encounters.size(), Parties.size());
    }
}
