/*
 * Plays one round of a fight between a party and its Enemy and records it. Fight wraps the stacks
 * of both sides in fighters, sorts them, and lets Strike and Damage carry out each blow. The
 * fighters share the stacks with the parties, so damage lands on the parties themselves and a
 * stack killed early loses its later turn. The history takes its copies before the first blow, and
 * each strike is appended to its Hits.
 */
#include <algorithm>
#include <cmath>

#include "base/Flags.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"

// A fight is one pass of strikes in the order of initiative. Who is struck and lives may strike back.
namespace Trelvane::Common
{
    namespace
    {
        using Fighter = OperationFightHistoryMember;
        using Fighters = std::vector<Ref<Fighter>>;

        // Goes through the attacker's priorities in order and takes the first candidate that
        // matches, which is the one with the highest initiative, since the candidates keep the
        // sorted order. Without a match the choice is random. The list must not be empty; Fight
        // checks that beforehand.
        Ref<Fighter> ChooseDefender(const Fighter& attacker, const Fighters& candidates)
        {
            if (attacker.MemberCurrent->Hero)
                CLOG(Info, "Party Fight: priority == null, attaker=" + NameOf(attacker.MemberCurrent->Id));
            for (const auto wanted : attacker.Type->Priority)
            {
                const auto found = std::ranges::find_if(candidates, [&](const auto& candidate)
                                                        { return HasAll(wanted, candidate->Type->PersonGroup); });
                if (found != candidates.end())
                    return *found;
            }
            return MathExtensions::RandomS(candidates);
        }

        void Strike(OperationParty& party, const Ref<Fighter>& attacker, const Fighter& defender,
                    const OperationEncounterType& encounter)
        {
            // The first strike is written into the fighter itself and later ones into copies, so
            // that an entry already in Hits keeps its numbers. A fighter who strikes back before
            // his own turn uses up the original that way.
            const auto hit = attacker->Attack == EOperationAttackState::None ? attacker : attacker->Copy();
            // A dodge leaves Damage before these are set, so a copy would otherwise repeat the
            // losses of the earlier strike.
            hit->CP = hit->Count = 0;
            party.FightHistory->Hits.push_back(hit);
            if (hit->IsEnemy)
                return hit->Damage(defender, encounter, 1, static_cast<float>(10 * party.CountStealth));

            // The leader gets no bonus, drones count Nano and the others Rage. One is added below,
            // so a count of 2 triples the damage.
            const int bonus = hit->IsLider() ? 0 : hit->MemberCurrent->IsDron() ? party.CountNano : party.CountRage;
            hit->Damage(defender, encounter, static_cast<float>(bonus + 1), 0);
            // Rounds to the nearest ten: 14 CP give 1, 15 give 2, and 4 give nothing and leave no
            // result.
            if (const int xp = (hit->CP + 5) / 10; xp > 0)
                party.GetResults().AddResults(hit->MemberCurrent->Id, xp);
        }
    }

    void OperationParty::Fight(const OperationEncounterType& encounter, bool skip)
    {
        if (!Enemy)
            return CLog::Error("Fight - no enemy: " + ToString());
        ++Raund;
        Fighters all;
        AddToAll(all, false);
        Enemy->AddToAll(all, true);
        // Equal initiative keeps the order of insertion: the party before the enemy, and each
        // leader before his stacks.
        std::ranges::stable_sort(all, std::ranges::greater(),
                                 [](const auto& fighter) { return fighter->Type->Initiative; });

        // Has to precede the loop: Strike writes into this history, and the copies must show both
        // sides unhurt by this round.
        FightHistory = MakeRef<OperationFightHistory>();
        FightHistory->Party = MakeRef<OperationFightHistoryParty>(*this);
        FightHistory->Enemy = MakeRef<OperationFightHistoryParty>(*Enemy);

        for (const auto& attacker : all)
        {
            // With skip the party loses its own turns, but its stacks can still strike back below.
            if (attacker->MemberCurrent->IsDead() || (skip && !attacker->IsEnemy))
                continue;
            Fighters candidates;
            std::ranges::copy_if(all, std::back_inserter(candidates), [&](const auto& other)
                                 { return other->IsEnemy != attacker->IsEnemy && !other->MemberCurrent->IsDead(); });
            if (candidates.empty())
                continue;
            const auto defender = ChooseDefender(*attacker, candidates);
            Strike(*this, attacker, *defender, encounter);

            auto& struck = *defender->MemberCurrent;
            // Stamina limits how often a stack strikes back. The count lives in the stack and is
            // not reset here, so it carries over to the next round.
            if (struck.IsDead() || struck.CountReverseAttack >= defender->Type->Stamina)
                continue;
            ++struck.CountReverseAttack;
            Strike(*this, defender, *attacker, encounter);
        }

        int taken = 0; // by the first strike of each enemy
        for (const auto& fighter : all)
            if (fighter->IsEnemy)
                taken += fighter->CP;
        // Rounds to the nearest hundred: 49 taken give no trophy, 50 give one and 150 give two.
        if (const int trophies = ToIntHalfAway(taken / 100.0); trophies >= 1)
            TakeHeroItems(ECurrency::Trofey, trophies);
        std::erase_if(Enemy->Members, [](const auto& member) { return member->IsDead(); });
    }

    // Numbers the stacks by their index in Members, dead ones included, so that Pos finds the same
    // stack in the copies made by the history.
    void OperationParty::AddToAll(std::vector<Ref<OperationFightHistoryMember>>& all, bool enemy) const
    {
        if (IsHasLider())
            all.push_back(MakeRef<Fighter>(Lider, Fighter::LiderPos, enemy));
        for (int pos = 0; const auto& member : Members)
            all.push_back(MakeRef<Fighter>(member, pos++, enemy));
    }

    void OperationFightHistoryMember::Damage(const OperationFightHistoryMember& defender,
                                             const OperationEncounterType& encounter, float dmgBonus, float UklonBonus)
    {
        Target = defender.Pos;
        auto& struck = *defender.MemberCurrent;
        const auto& own = *MemberCurrent;
        // Uklon of 15 and a bonus of 20 dodge any draw below 35.
        if (static_cast<float>(struck.GetUklon()) + UklonBonus > static_cast<float>(Util::Rand100()))
        {
            Attack = EOperationAttackState::Uklon;
            return;
        }
        const float bonus = EnumsExtensions::GetBonus(Type->DamageBonuses, defender.Type->PersonGroup);
        const float armor = EnumsExtensions::GetBonus(defender.Type->ArmorBonuses, Type->PersonGroup);
        // For an enemy dmgBonus is ignored. At Fort, 10 units of level 2 give 1.05^10 * 0.97^2,
        // about 1.53.
        const double strength = IsEnemy ? std::pow(static_cast<double>(encounter.AtkCount), own.Count) *
                                              std::pow(static_cast<double>(encounter.AtkLvl), own.Lvl)
                                        : dmgBonus;
        // Both are read before the damage, since CP and Count report what the stack really lost,
        // not the strength of the blow.
        const int oldCount = struck.Count;
        const int oldCp = MathExtensions::Round(struck.GetCp());
        struck.Damage(ToIntUp(strength * static_cast<double>(armor * (bonus * own.GetDamage()))));
        Attack = EOperationAttackState::Attack;
        CP = oldCp - MathExtensions::Round(struck.GetCp());
        Count = oldCount - struck.Count;
    }
}
