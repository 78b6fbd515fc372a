#pragma once

#include "base/OrderedMap.h"
#include "common/operations/BaseOperation.h"

namespace Trelvane::Common
{
    struct OperationEncounterType;
    struct OperationInfo;
    struct OperationPoint;
    struct Player;
    struct PlayerOperation;
    struct PlayersCount;
    struct TerraPlayer;

    // A running operation, as the server keeps it. Once a round its parties walk, fight and gain.
    struct Operation : BaseOperation
    {
        OrderedMap<std::string, Ref<OperationParty>> Parties; // by player id
        int PartiesEnter = 0;
        int PartiesReturn = 0; // these three are counted by the server
        int PartiesKilled = 0;
        int Flags = 0;
        int Round = 0; // the last one that the server has played, by its own count; 0: none yet

        FIELDS_AFTER(BaseOperation, Parties, PartiesEnter, PartiesReturn, PartiesKilled, Flags, Round)

        Operation() = default;
        Operation(const OperationType& type, int startTime);

        Ref<OperationParty> GetParty(const Player& player) const; // or none
        Ref<OperationParty> GetParty(const std::string& playerId) const;
        std::vector<Ref<OperationParty>> GetPartiesInEncounter(int pos) const;
        void SetParty(Ref<OperationParty> party);
        void RemoveParty(const std::string& playerId);

        // None when the player has nobody to lead it.
        Ref<OperationParty> CreateParty(Player& p, TerraPlayer& tp);

        // Sends the party off; without a target (below 0) it finds its own way.
        void StartOperation(const Ref<OperationParty>& party, int targetPos);

        void Raund(const PlayersCount& players);

        // Whether one more forced march lets the party arrive earlier.
        bool HelpsMarch(const OperationParty& party) const;

        Ref<PlayerOperation> ToSend(const std::string& playerId) const;
        OperationInfo GetInfo() const;
        std::string ToString() const override;

    private:
        using PartyList = std::vector<Ref<OperationParty>>;

        void MoveParties();
        bool SetsOut(const OperationParty& party) const; // with the next round, as far as it is not caught
        void ActAtPoint(OperationParty& party);
        void MoveTo(OperationParty& party);
        void MoveRandom(OperationParty& party);
        void DoInEncounters(const PlayersCount& players);
        void DoInEncounter(OperationEncounter& en, const OperationPoint& point, const PartyList& in,
                           const PlayersCount& players);
        void BattleInEncounter(OperationEncounter& en, const PartyList& parties);
        void BattleInEncounter(OperationEncounter& en, const OperationEncounterType& type, OperationParty& p);
        void AddEco(const OperationEncounter& en, const PartyList& in);
    };
}
