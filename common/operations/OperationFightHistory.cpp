/*
 * Keeps the record of a fight for later display: copies of both sides from before the first blow,
 * and the strikes in order. A strike names its fighters by side and position, and GetMember turns
 * these back into the copied stack. ToParty rebuilds parties from the copies for code that expects
 * an OperationParty.
 */
#include "common/operations/OperationFightHistory.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/Serialization.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    RECORDS(OperationFightHistory, OperationFightHistoryParty, OperationFightHistoryMember)

    OperationFightHistoryMember::OperationFightHistoryMember(Ref<OperationPartyMember> member, int pos, bool enemy)
        : Pos(pos), IsEnemy(enemy), MemberCurrent(std::move(member)), Type(MemberCurrent->Type())
    {
    }

    // Only the data of the strike is separate; the copy still points to the same stack and type.
    Ref<OperationFightHistoryMember> OperationFightHistoryMember::Copy() const
    {
        return MakeRef<OperationFightHistoryMember>(*this);
    }

    // An enemy's hit from stack 1 on stack 0 that took 24 CP and 2 units ends in "1 -> 0 Attack =
    // 24 -2".
    std::string OperationFightHistoryMember::ToString() const
    {
        return fmt::format("{0} {1} {2} -> {3} {4} = {5} -{6}", IsEnemy ? "E" : "P",
                           MemberCurrent ? NameOf(MemberCurrent->Id) : "", Pos, Target, NameOf(Attack), CP, Count);
    }

    // Stacks are copied in their order, so an index in Members equals the Pos of the fighter.
    // Without the copies, the fight would change the record too.
    OperationFightHistoryParty::OperationFightHistoryParty(const OperationParty& party)
        : MaxCp(party.MaxCp), Lider(party.Lider ? party.Lider->Copy() : nullptr), State(party.State)
    {
        for (const auto& member : party.Members)
            Members.push_back(member->Copy());
    }

    Ref<OperationPartyMember> OperationFightHistoryParty::GetMember(int pos) const
    {
        if (pos == OperationFightHistoryMember::LiderPos)
            return Lider;
        return pos >= 0 && pos < static_cast<int>(Members.size()) ? Members[pos] : nullptr;
    }

    Ref<OperationParty> OperationFightHistoryParty::ToParty() const
    {
        auto party = MakeRef<OperationParty>();
        party->MaxCp = MaxCp;
        party->Lider = Lider;
        party->Members = Members;
        party->State = State;
        return party;
    }

    std::string OperationFightHistoryParty::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }

    // Yields the striker as he was before the fight, unlike h.MemberCurrent, which shows the
    // damage since.
    Ref<OperationPartyMember> OperationFightHistory::GetMember(const OperationFightHistoryMember& h) const
    {
        const auto& side = h.IsEnemy ? Enemy : Party;
        return side ? side->GetMember(h.Pos) : nullptr;
    }

    // Needs both sides to be set; unlike GetMember, it does not check for a missing one.
    Ref<OperationParty> OperationFightHistory::ToParty() const
    {
        auto party = Party->ToParty();
        party->Enemy = Enemy->ToParty();
        return party;
    }

    std::string OperationFightHistory::ToString() const
    {
        std::string text;
        for (const auto& hit : Hits)
            text += (text.empty() ? "" : ", ") + hit->ToString();
        return text;
    }
}
