/*
 * Runs a unit's melee swings. OnFrame fills the charge and, once it is full, calls MeleeAttack,
 * which picks the targets in reach and has CheckTargetForMeleeAttack work out one result for each.
 * A lone result is carried out at once; results of a swing at several are gathered in
 * calcResults2_ and go through SettleGroup, which decides whose blows count. The charge is also
 * read by other units: a target strikes back when its own is at least half full.
 */
#include "client/battle/hits/MeleeCombatType.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"

namespace Trelvane::Client
{
    RECORDS(MeleeCombatType)

    namespace
    {
        constexpr float SameInitiative = 0.01f;

        float InitiativeOf(const Person& person)
        {
            return person.CombatProfile->Common.Initiative.GetValue();
        }

        float PowerOf(const Person& person)
        {
            return person.CombatProfile->Common.CombatPotential.GetValue();
        }

        // Weighs power by initiative: power 202 with initiative 50 gives 202 * 50 / 101 = 100.
        float StrengthOfTarget(const Ref<CalcResult2>& result)
        {
            const auto& target = *result->Player2.Player;
            return PowerOf(target) * InitiativeOf(target) / 101;
        }
    }

    void MeleeCombatType::OnWake()
    {
        player_ = GetComponent<Person>();
        Charge = MaxCharge();
    }

    float MeleeCombatType::MaxCharge() const
    {
        return player_ && player_->CombatProfile ? player_->CombatProfile->Attack.AttackSpeed.GetValue() : 1;
    }

    void MeleeCombatType::ResetCharge()
    {
        FullCharge = IsChargeSetted = false;
        Charge = 0;
    }

    void MeleeCombatType::OnFrame()
    {
        const Person* player = player_;
        if (!player || player->IsBlocked() || !player->CombatProfile)
            return;
        if (!FullCharge)
        {
            // The limit is asked for anew in each frame, so a change of attack speed counts at
            // once. With a limit of 2 s the unit can strike back from 1 s on. The frame that
            // reaches 2 s still returns; the swing comes in the next one.
            if (const float full = MaxCharge(); Charge < full)
            {
                Charge += Clock::FrameSeconds();
                IsChargeSetted = Charge >= full / 2;
                return;
            }
            FullCharge = IsChargeSetted = true;
        }
        if (player->AllowedAttackType == EAttackType::Melee && !player->IsInCalc && player->IsCanAttack)
            MeleeAttack();
    }

    void MeleeCombatType::MeleeAttack()
    {
        calcResults2_.clear();
        auto& player = *player_;
        int most = ToIntTruncated(player.CombatProfile->Attack.MaxTargets.GetValue());
        if (most < 1)
        {
            Log::Error(fmt::format("{0} MeleeTargets Count == {1}", player.ToText(), most));
            most = 1;
        }

        const auto& targets = player.TargetsList->Targets();
        const auto isInReach = [&player](const TargetDescription& target)
        {
            return target.AllowMeleeAttack && target.IsPresent() && target.Person->CombatProfile &&
                   player.TargetInMeleeArea(*target.Person);
        };
        // When one target is allowed, just the first in the list is tried; if it is out of reach,
        // the swing hits nobody.
        if (most == 1 || targets.size() <= 1)
        {
            if (!targets.empty() && isInReach(targets.front()))
                CombatLogic2::RealizeAndOutputResults(CheckTargetForMeleeAttack(player, *targets.front().Person));
            return;
        }

        // The limit counts targets hit, not looked at: with 3 allowed and the second out of reach,
        // the first, third and fourth are taken. IsInCalc keeps them from swinging themselves
        // until SettleGroup clears it.
        for (size_t i = 0; i < targets.size() && std::ssize(calcResults2_) < most; ++i)
            if (isInReach(targets[i]))
                CheckTargetForMeleeAttack(player, *targets[i].Person)->Player2.Player->IsInCalc = true;
        if (!calcResults2_.empty())
            SettleGroup();
    }

    Ref<CalcResult2> MeleeCombatType::CheckTargetForMeleeAttack(Person& player, Person& target)
    {
        auto result = MakeRef<CalcResult2>(player, target, EHand::Right, EAttackType::Melee, true);
        result->CalcRealized = true;
        // The target's own reach counts here, so a unit struck from farther away than it can reach
        // doesn't strike back.
        const bool strikesBack = target.MeleeCombat && target.MeleeCombat->IsChargeSetted && target.IsCanAttack &&
                                 target.TargetInMeleeArea(player);
        if (strikesBack)
            CombatLogic2::Formula2(*result, EArmorPart::Chest);
        else
            CombatLogic2::Popravka2(*result);
        calcResults2_.push_back(result);
        return result;
    }

    // When some targets strike back and others do not, only one side of the swing happens: that of the greater
    // initiative.
    void MeleeCombatType::SettleGroup()
    {
        // A copy, so that the loop and the reference to the strongest stay valid if calcResults2_
        // changes meanwhile. It must not be empty, which MeleeAttack checks.
        const auto results = calcResults2_;
        const auto& strongest = *std::ranges::max_element(results, {}, StrengthOfTarget);
        const float strength = StrengthOfTarget(strongest);
        const float edge = (InitiativeOf(*player_) - strength) / 100 + 1;
        const float own = edge * PowerOf(*player_) + static_cast<float>(InitiativeBonus);
        const float theirs = edge * PowerOf(*strongest->Player2.Player);
        strongest->Player1.DifficultInitiative = own;
        strongest->Player2.DifficultInitiative = theirs;

        // A gap below 0.01 is a tie, decided by initiative against the strongest target's
        // strength; if these are equal too, the victims win.
        const bool prevails =
            std::abs(own - theirs) < SameInitiative ? InitiativeOf(*player_) > strength : own > theirs;
        const auto winning = prevails ? ECombatInitiator::Attacker : ECombatInitiator::Victim;
        const bool isMixed = std::ranges::any_of(
            results, [&](const auto& result) { return result->InitiatorStatus != results.front()->InitiatorStatus; });
        int number = 0;
        for (const auto& result : results)
        {
            result->Id = results.front()->Id;
            result->TwoTargetVictim = results.size() > 1;
            result->PlayerDifficultInitiative = own;
            result->MaxEnemyDifficultInitiative = theirs;
            result->FirstTarget = number++;
            if (Person* target = result->Player2.Player)
                target->IsInCalc = false;
            // If the statuses differ, just the results of the winning side are carried out and the
            // rest are merely reported. If they agree, the contest changes nothing and each is
            // carried out.
            result->CalcRealized = !isMixed || result->InitiatorStatus == winning;
            if (result->CalcRealized)
                CombatLogic2::RealizeAndOutputResults(result);
            else
                CombatLogic2::OutputResults(result);
        }
    }
}
