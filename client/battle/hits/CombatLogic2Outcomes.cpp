/*
 * Carries out the result of a contest between two units: who hits, who parries, and how energy,
 * fury, morale and health change. RealizeAndOutputResults chooses between a mutual exchange, a
 * plain hit and a dodge. A melee blow that lands goes on as the routine DoMeleDamage, which waits
 * for the swing before it deals damage; the other outcomes settle their numbers within the call.
 * The steps write these numbers into the shared result, so OutputResults has to come after them.
 */
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/CombatAnimation.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/UIController.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    namespace
    {
        using Result = CombatLogic2::Result;

        // Moments of a blow, as shares of its time.
        constexpr float StrikeShown = 0.3f, BlowLands = 0.5f;

        // What an energy without a shield loses: in a second of shots, and by a blow.
        constexpr float DrainASecond = 5, DrainOneHand = 15, DrainTwoHands = 20;

        // Id of the last result put out, by which OutputResults recognises a further target of the
        // same attack.
        int prevId = 0;
        RESETS(Run, prevId)

        bool AreBothThere(const CalcResult2& result)
        {
            return result.Player1.Player && result.Player2.Player;
        }

        void ResetCharge(const PlayerInCalc& side)
        {
            if (side.Player && side.Player->MeleeCombat)
                side.Player->MeleeCombat->ResetCharge();
        }

        float SecondsOfBlow(const PlayerInCalc& side)
        {
            return side.Player->CombatProfile->Attack.AttackSpeed.GetValue();
        }

        // Energy damage and fury come with a won attack, whatever becomes of the blow.
        void Attacking(CalcResult2& result, PlayerInCalc& attacker, PlayerInCalc& defender)
        {
            // Both pointers lead to sides held in the result itself, so they are good only as long
            // as the result lives.
            result.Attacker = &attacker;
            result.Defender = &defender;
            CombatLogic2::EnergyDamage(result, defender, attacker);
            // A further target of the same attack brings no second helping of fury.
            if (result.FirstTarget == 0)
                CombatLogic2::AddFury(attacker);
        }

        // Takes the Result by value, so that the routine holds it through its waits, after the
        // caller has returned.
        Routine DoMeleDamage(Result result)
        {
            auto &attacker = *result->Attacker, &damaged = *result->Defender;
            attacker.AnAttack(*result, *damaged.Player);
            // Read once, before the waits, while the attacker is known to be there. A blow of 2
            // seconds shows its strike after 0.6 and lands 0.4 later, at 1 second.
            const float seconds = SecondsOfBlow(attacker);
            co_await Seconds{StrikeShown * seconds};

            // Either unit may have been removed during the wait.
            if (!AreBothThere(*result))
                co_return;
            if (auto* weapon = attacker.Player->GetWeapon(attacker.Hand->HandType))
                weapon->ShowStrike(*damaged.Player);
            co_await Seconds{(BlowLands - StrikeShown) * seconds};
            while (UIController::Game3d && !UIController::IsInGame()) // behind a window everybody stands still
                co_await NextFrame{};

            // If the defender has died in the meantime the blow is dropped, and no result is put
            // out for it.
            if (!AreBothThere(*result) || damaged.Player->IsDead())
                co_return;
            CombatLogic2::InitDamageMeleeSplash(damaged, attacker, *result);
            // Follows the damage, which fills in the numbers, and is called even if the blow has
            // removed the defender.
            CombatLogic2::OutputResults(result);
            if (!damaged.Player)
                co_return;
            damaged.Player->CombatAnim->AnDamage(result->HitSide);
            AudioCollection::PlayHurtSound(*damaged.Player);
        }

        // The swing is shown, and at the moment at which it would land the defender's answer.
        void ShowParry(const CalcResult2& result, void (CombatAnimation::*answer)())
        {
            Person* defender = result.Defender->Player;
            result.Attacker->AnAttack(result, *defender);
            // The answer falls at the moment at which DoMeleDamage would deal its damage: 1 second
            // into a swing of 2.
            Dock::SetDelay(defender, BlowLands * SecondsOfBlow(*result.Attacker),
                           [defender, answer] { (*defender->CombatAnim.*answer)(); });
        }

        void RealizeMutual(const Result& result)
        {
            using enum CalcResultTypes2;
            const auto type = result->CalcResultType2;
            // InitiatorStatus is told from the side of Player1: Attacker means that Player1 won,
            // and anything else that Player2 did.
            const bool firstWon = result->InitiatorStatus == ECombatInitiator::Attacker;
            auto& winner = firstWon ? result->Player1 : result->Player2;
            auto& loser = firstWon ? result->Player2 : result->Player1;
            Attacking(*result, winner, loser);
            // With these two types the winner gets health back, and the empty info keeps Recover
            // from showing a text. With the others the loser gets morale instead.
            if (type == FWinWin || type == FLoseLose)
                CombatLogic2::Recover(winner, loser, "", HitIconInfoE::No);
            else
                CombatLogic2::AddMorale(loser, winner);

            // The routine deals its damage later, so nothing below may count on the loser being
            // hurt already.
            if (result->IsShoted())
                FrameLoop::Hub().Run(DoMeleDamage(result));
            else
            {
                CombatLogic2::Recover(loser, winner, TextResource::Блок, HitIconInfoE::HalfSize);
                ShowParry(*result, &CombatAnimation::AnBlock);
                CombatLogic2::OutputResults(result);
            }
            // The charges are cleared before the blow lands, so the charge that Cleave gives for a
            // kill outlives this reset.
            ResetCharge(winner);
            ResetCharge(loser);
        }

        void RealizeDodge(const Result& result)
        {
            auto &attacker = result->Player1, &defender = result->Player2;
            // Only the attacker loses its charge; a dodge leaves the defender's as it was.
            ResetCharge(attacker);
            CombatLogic2::AddMorale(defender, attacker);
            // Any other attack has no swing to evade, so it shows a plain 0 and no parry. The
            // result goes out after Recover in both cases, with the regained health in it.
            if (result->AttackType == EAttackType::Melee)
            {
                AudioCollection::PlayEvasionSound(*defender.Player);
                CombatLogic2::Recover(defender, attacker, TextResource::Уворот, HitIconInfoE::HalfSize);
                ShowParry(*result, &CombatAnimation::AnEvasion);
            }
            else
                CombatLogic2::Recover(defender, attacker, "0", HitIconInfoE::No);
            CombatLogic2::OutputResults(result);
        }

        void RealizeHit(const Result& result)
        {
            Attacking(*result, result->Player1, result->Player2);
            // As in RealizeMutual, the reset has to come before a cleaving blow can add new
            // charge.
            ResetCharge(result->Player1);
            if (result->AttackType == EAttackType::Melee)
            {
                // The routine puts out the result itself once the blow has landed, hence the
                // return.
                FrameLoop::Hub().Run(DoMeleDamage(result));
                return;
            }
            // There is no swing to wait for and no splash, so the damage is dealt at once.
            CombatLogic2::InitDamage(result->Player2, result->Player1, *result);
            CombatLogic2::OutputResults(result);
        }

        bool MayRecover(const Person& unit, const Person& from)
        {
            const auto hardness = unit.GetEnemyHardness(from);
            switch (unit.CombatProfile->Recover)
            {
            case ERecover::FromAll: return true;
            case ERecover::FromEqual:
                // The main player needs a Hard enemy when that enemy's AllowedAttackType is not
                // Melee. In the other cases any enemy but an Ease one will do.
                if (!unit.IsMainPlayer || from.AllowedAttackType == EAttackType::Melee)
                    return hardness != EEnemyHard::Ease;
                return hardness == EEnemyHard::Hard;
            case ERecover::FromStrong: return hardness == EEnemyHard::Hard;
            default: return false;
            }
        }
    }

    void CombatLogic2::RealizeAndOutputResults(const Result& result)
    {
        // Set before the early return, so a result without a type or without one of its units
        // counts as realized too.
        result->CalcRealized = true;
        if (result->CalcResultType2 == CalcResultTypes2::None || !AreBothThere(*result))
            return;
        if (result->IsFormula())
            RealizeMutual(result);
        else if (result->IsShoted())
            RealizeHit(result);
        else
            RealizeDodge(result);
        // A shot deals its damage at once and may have removed a unit, so both links are tested
        // again.
        if (AreBothThere(*result))
            result->Player2.Player->AddTargetsToGroup(*result->Player1.Player);
    }

    void CombatLogic2::OutputResults(const Result& result)
    {
        const Person* second = result->Player2.Player;
        // Fights between others are dropped before prevId changes, so they cannot come between two
        // results of one attack.
        if (!result->IsFirstMainPlayer && !(second && second->IsMainPlayer))
            return;
        // exchange stores the new id and returns the old one: new ids 7, 7, 8 in a row give false,
        // true, false.
        result->IsFurtherTarget = std::exchange(prevId, result->Id) == result->Id;
        Results.push_back(result);
        // The oldest result makes room, and OnCalcResult follows once the list is up to date.
        if (Results.size() > MaxResults)
            Results.pop_front();
        OnCalcResult(result);
    }

    // ---- energies ----

    float CombatLogic2::GetPercentEnergyDamage(const PlayerInCalc& side, EAttackType attackType)
    {
        const auto& hand = *side.Hand;
        if (attackType == EAttackType::Melee)
        {
            // A hand without a weapon counts as one-handed.
            const auto* type = hand.Weapon ? hand.Weapon->Type() : nullptr;
            return type && type->IsTwoHand() ? DrainTwoHands : DrainOneHand;
        }
        const float pace = attackType == EAttackType::Magic ? hand.GetAttackSpeedMagicForEnergy() : side.AttackSpeed;
        // A pace of 2 gives 5 / 2 = 2.5. The test also keeps a pace of 0 out of the division.
        return pace > 0 ? DrainASecond / pace : 0; // a hand that cannot shoot has no pace
    }

    void CombatLogic2::EnergyDamage(CalcResult2& result, PlayerInCalc& defender, PlayerInCalc& attacker)
    {
        const auto& hand = *attacker.Hand;
        const auto& damage = result.AttackType == EAttackType::Melee ? hand.MeleeEnergyDamage : hand.RangeEnergyDamage;
        attacker.EnergyDamageToShield = ToIntHalfAway(damage.V);
        attacker.PercentEnergyDamage = GetPercentEnergyDamage(defender, result.AttackType);
        const auto report = [&attacker] { EngineLog::Exception("Энергетический урон: " + attacker.ToString()); };
        // Both hooks run after the two values are set and before they are spent, so what a hook
        // changes in them counts.
        attacker.Player->OnPreEnergyDamageAttacker.RaiseAll(report, result);
        defender.Player->OnPreEnergyDamageDefender.RaiseAll(report, result);
        // Without damage to the shield the percentage is not applied either, and
        // EnergyDamageToEnergy is left as it was.
        if (attacker.EnergyDamageToShield != 0)
            attacker.EnergyDamageToEnergy =
                defender.Player->EnergyDamage(result.AttackType, hand.Energy.V, attacker.Player->Position(),
                                              attacker.EnergyDamageToShield, attacker.PercentEnergyDamage);
    }

    void CombatLogic2::AddFury(PlayerInCalc& attacker)
    {
        attacker.AddFury = attacker.AttackSpeed * EnergyMod;
        attacker.Player->Fury->Add(attacker.AddFury);
    }

    void CombatLogic2::AddMorale(PlayerInCalc& defender, const PlayerInCalc& attacker)
    {
        // Measured by the attacker's AttackSpeed, not by the defender's own.
        defender.AddMorale = attacker.AttackSpeed * EnergyMod * MoraleMod;
        defender.Player->Morale->Add(defender.AddMorale);
    }

    // ---- health from a blow that failed ----

    void CombatLogic2::Recover(PlayerInCalc& recover, PlayerInCalc& from, const std::string& info, HitIconInfoE icon)
    {
        auto& unit = *recover.Player;
        if (unit.IsDead())
            return;
        // Shown before the tests below, so a block or a dodge is seen even if no health comes
        // back.
        if (!info.empty())
            ShowHitInfo(unit, *from.Player, info, icon);

        // Taken from Damage and not from DamageFinal, because the damage of a failed blow has not
        // been rolled.
        const float amount = from.Damage * RecoverCoefficient;
        const auto& reversal = unit.CombatProfile->Common.Reversal;
        const bool isReversed = reversal.IsChance();
        // With an amount of 10 and a Coef of 0.5 a reversal adds 5, so 15 come back.
        recover.Reversal = isReversed ? amount * reversal.Coef : 0;
        // A reversal heals whatever the enemy's hardness; without one MayRecover decides.
        if (!isReversed && !MayRecover(unit, *from.Player))
            return;
        recover.Recover = amount + recover.Reversal;
        // The hook may take the recovery away, so the amount is tested only after it.
        from.Player->OnPreRecoverOther(recover, from);
        if (recover.Recover <= 0)
            return;
        unit.AddHealthToMostDamagedPart(recover.Recover,
                                        recover.Reversal > 0 ? HitIconInfoE::Dexterity : HitIconInfoE::No);
        recover.TotalDurabilityChanges.push_back(recover.Recover);
    }
}
