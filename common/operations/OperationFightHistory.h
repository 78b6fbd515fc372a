#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"
#include "common/operations/OperationParty.h"

namespace Trelvane::Common
{
    // Uklon: the other dodged. Win marks the capture of the encounter.
    ENUM(EOperationAttackState, int, None, Attack, Uklon, Win)

    // A fighter, and one strike of his.
    struct OperationFightHistoryMember
    {
        static constexpr int LiderPos = -1;

        int Pos = 0;    // his stack in the party, or LiderPos
        int Target = 0; // the same of whom he strikes
        bool IsEnemy = false;
        EOperationAttackState Attack = EOperationAttackState::None;
        Ref<OperationPartyMember> MemberCurrent; // the living stack
        Ref<OperationPartyMemberType> Type;
        int CP = 0;    // taken off the other
        int Count = 0; // units that the other lost

        FIELDS(Pos, Target, IsEnemy, Attack, MemberCurrent, Type, CP, Count)

        OperationFightHistoryMember() = default;
        OperationFightHistoryMember(Ref<OperationPartyMember> member, int pos, bool enemy);

        bool IsLider() const { return Pos == LiderPos; }
        Ref<OperationFightHistoryMember> Copy() const;

        // Strikes: unless the other dodges, his stack takes the damage.
        void Damage(const OperationFightHistoryMember& defender, const OperationEncounterType& encounter,
                    float dmgBonus, float UklonBonus);

        std::string ToString() const;
    };

    // One side as it was before the fight.
    struct OperationFightHistoryParty
    {
        int MaxCp = 0;
        Ref<OperationPartyMember> Lider;
        std::vector<Ref<OperationPartyMember>> Members;
        EOperationPartyState State = EOperationPartyState::Init;

        FIELDS(MaxCp, Lider, Members, State)

        OperationFightHistoryParty() = default;
        explicit OperationFightHistoryParty(const OperationParty& party);

        Ref<OperationPartyMember> GetMember(int pos) const; // none for a place that there is not
        Ref<OperationParty> ToParty() const;                // for display; shares the stacks
        std::string ToString() const;
    };

    // A fight, strike by strike.
    struct OperationFightHistory
    {
        Ref<OperationFightHistoryParty> Party;
        Ref<OperationFightHistoryParty> Enemy;
        std::vector<Ref<OperationFightHistoryMember>> Hits;

        FIELDS(Party, Enemy, Hits)

        Ref<OperationPartyMember> GetMember(const OperationFightHistoryMember& h) const;
        Ref<OperationParty> ToParty() const;
        std::string ToString() const;
    };
}
