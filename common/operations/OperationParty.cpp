/*
 * Keeps the running state of a party: how strong it is, which bonuses it has used, and where it
 * stands or walks. Strength is summed anew from the leader and the stacks on each call, while
 * MaxCp remembers the highest sum seen by UpdateMaxCp. Movement works on encounter numbers: MoveTo
 * sets Next and leaves Prev, so the two differ until the party arrives. Bonus uses pile up in the
 * live counters until ClearBonuses shifts them into the fields for the round before.
 */
#include "common/operations/OperationParty.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/BaseOperation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPartyAttack.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/OperationPath.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(OperationParty, OperationPartyAttack)

    int OperationParty::GetSize() const
    {
        // The sum is built in SizeCache itself, so even this const call writes to the object. A
        // leader whose Count is 0 still lets the stacks be counted; a missing one does not.
        SizeCache = 0;
        if (Lider)
        {
            SizeCache = Lider->Count;
            for (const auto& member : Members)
                SizeCache += member->Count;
        }
        return SizeCache;
    }

    bool OperationParty::IsAny() const
    {
        return IsHasLider() || std::ranges::any_of(Members, [](const auto& member) { return !member->IsDead(); });
    }

    bool OperationParty::IsHasLider() const
    {
        // The reference can outlive the leader's last hit point, so both checks are needed.
        return Lider && !Lider->IsDead();
    }

    // In force: who has come home is under way no more.
    bool OperationParty::IsActive() const
    {
        return State != EOperationPartyState::Init && State != EOperationPartyState::Defeat;
    }

    std::vector<Ref<OperationPartyMember>> OperationParty::GetAllMembers() const
    {
        // A copy of the list, so adding the leader leaves Members alone. Dead stacks are not
        // filtered out.
        auto all = Members;
        if (IsHasLider())
            all.push_back(Lider);
        return all;
    }

    // ---- strength ----

    int OperationParty::GetCp() const
    {
        // The leader counts with the Cp of his type, scaled by his health, not with his multiplied
        // hit points. With Cp 100 and Hp 700 he adds 100 here but 700 in GetHp.
        float cp = Lider ? Lider->GetLiderCp() : 0;
        for (const auto& member : Members)
            cp += member->GetCp();
        return MathExtensions::Round(cp);
    }

    int OperationParty::GetHp() const
    {
        float hp = Lider ? Lider->GetCp() : 0;
        for (const auto& member : Members)
            hp += member->GetCp();
        return MathExtensions::Round(hp);
    }

    float OperationParty::GetHpCoef() const
    {
        // Guards the division before the first UpdateMaxCp. The result can pass 1 when stacks have
        // grown since the last update.
        return MaxCp == 0 ? 0 : static_cast<float>(GetCp()) / static_cast<float>(MaxCp);
    }

    void OperationParty::UpdateMaxCp()
    {
        MaxCp = std::max(MaxCp, GetCp());
    }

    void OperationParty::Regen()
    {
        if (Lider)
            Lider->Regen();
        for (const auto& member : Members)
            member->Regen();
    }

    void OperationParty::HealParty()
    {
        // A stack below the limit gains a unit and loses its wound; a full stack keeps its Dmg.
        // The leader is left out, and MaxCp is not raised here.
        for (const auto& member : Members)
            if (member->Count < MaxPartySlotSize)
            {
                ++member->Count;
                member->Dmg = 0;
            }
    }

    // ---- bonuses ----

    const std::vector<EBonus>& OperationParty::OperationBonus()
    {
        static const std::vector bonuses{EBonus::D4FleshRegeneration, EBonus::D4MarchThrow, EBonus::D4Nanostream,
                                         EBonus::D4SquadRage, EBonus::D4VeilOfStealth};
        return bonuses;
    }

    std::vector<EBonus> OperationParty::GetRandomOperationBonus()
    {
        // Both draws work on this local copy, so the shared static list stays whole.
        auto left = OperationBonus();
        const auto first = MathExtensions::PeekRandom(left);
        return {first, MathExtensions::PeekRandom(left)};
    }

    PlayerBonus OperationParty::GetRandomBonus(std::vector<PlayerBonus>& list)
    {
        return MathExtensions::PeekRandom(list);
    }

    int OperationParty::GetCountBonus(int numberBonus) const
    {
        if (numberBonus < 0 || numberBonus >= static_cast<int>(Bonuses.size()))
            return 0; // an enemy party has none
        switch (Bonuses[numberBonus])
        {
        case EBonus::D4MarchThrow: return CountMarchThrow;
        case EBonus::D4VeilOfStealth: return CountStealth;
        case EBonus::D4SquadRage: return CountRage;
        case EBonus::D4Nanostream: return CountNano;
        case EBonus::D4FleshRegeneration: return CountRegen;
        default: return 0;
        }
    }

    int OperationParty::GetCountUseBonus(int numb) const
    {
        return numb == 0 ? CountUseBonus1 : numb == 1 ? CountUseBonus2 : 0;
    }

    void OperationParty::ClearBonuses()
    {
        // These two read the live counters and must come before the lines that zero them. If the
        // first bonus is D4VeilOfStealth, used twice, CountUseBonus1 and CountStealthCurrent
        // become 2 and CountStealth 0.
        CountUseBonus1 = GetCountBonus(0);
        CountUseBonus2 = GetCountBonus(1);
        CountStealthCurrent = std::exchange(CountStealth, 0);
        CountNanoCurrent = std::exchange(CountNano, 0);
        CountRageCurrent = std::exchange(CountRage, 0);
        CountRegen = 0;
        CountMarchThrow = 0;
    }

    void OperationParty::CopyBonusDataFrom(const OperationParty& now)
    {
        // The live counters of now are read here, so copy before its ClearBonuses, or the stacks
        // get zeros.
        for (const auto& member : Members)
        {
            member->CountParamUklon = now.CountStealth;
            member->CountParamDamage = member->IsDron() ? now.CountNano : now.CountRage;
        }
        CountStealthCurrent = now.CountStealthCurrent;
        CountNanoCurrent = now.CountNanoCurrent;
        CountRageCurrent = now.CountRageCurrent;
    }

    // ---- movement ----

    void OperationParty::MoveTo(const OperationPath& path, int countM)
    {
        Next = path.Next;
        // Saved rounds cannot push the walk below zero: path.Time 3 with countM 5 gives 0.
        Time = std::max(0, path.Time - countM);
        // Result, Enemy and FightHistory belong to the encounter being left; ResultTotal goes on.
        Result = 0;
        Enemy = nullptr;
        FightHistory = nullptr;
    }

    bool OperationParty::IsInPath(const OperationPath& path) const
    {
        return IsInPath(path.Prev, path.Next);
    }

    bool OperationParty::IsInPath(int prev, int next) const
    {
        return (Prev == prev && Next == next) || (Prev == next && Next == prev);
    }

    void OperationParty::SetTarget(int encounter, const BaseOperation& o)
    {
        Target = encounter;
        // The state depends on the encounter where the party is now, at Prev, not on the target.
        State = o.GetEncounter(Prev).IsCaptured() ? EOperationPartyState::Target : EOperationPartyState::Skip;
    }

    void OperationParty::SetTargetByCommander(int encounter)
    {
        Target = encounter;
        State = EOperationPartyState::ByCommander;
        Time = CommandTime = 3;
    }

    int OperationParty::GetTimeToEco() const
    {
        return Times::OperationEcoSeconds - Time * Times::OperationRoundSeconds;
    }

    void OperationParty::Disable()
    {
        // Carried items are dropped here, so HeroItemsToResults has to run earlier if they are to
        // count. State stays as it was.
        IsDisable = true;
        FightHistory = nullptr;
        HeroItems.clear();
        Members.clear();
    }

    Ref<Character> OperationParty::GetLiderHero(Player& p) const
    {
        // Leaders who are no player's hero have no Hero, and the current character stands in for
        // them.
        return Lider && Lider->Hero ? p.GetCharacterByName(Lider->Hero->HeroName) : p.GetCurrentCharacter();
    }

    std::string OperationParty::ToString() const
    {
        return Serialization::ToJsonMin(*this);
    }
}
