/*
 * Settles blows by dice and picks the armour part that is hit. In both contests the stronger value
 * brings its lead as a modifier, and both sides throw a die whose range is the average of the two
 * values. Popravka2 sets one attack against one defence, while Formula2 has both sides roll both
 * and lets the margins decide a split. Dice, modifiers, sums and ties go into the record, which
 * the log and the damage read later. Handlers on the units run between the throw and the sum, so
 * they can still change either part.
 */
#include <numeric>

#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/turrets/weapons/NaturalWeapons.h"
#include "client/battle/units/Person.h"
#include "common/terra/positions/PositionExt.h"

namespace Trelvane::Client
{
    namespace
    {
        using Weights = std::array<int, AttackId::ArmorPartsMax>;
        using ECheck = EAdditionalCheckResult;

        // How likely each armour part is hit, by the side that the blow comes from.
        // clang-format off
        // chest, back, left hand, right hand, left leg, right leg
        constexpr Weights FrontHitParts{50,  0, 15, 15, 10, 10};
        constexpr Weights BackHitParts { 0, 50, 15, 15, 10, 10};
        constexpr Weights LeftHitParts {25,  0, 25,  0, 25, 25};
        constexpr Weights RightHitParts{25, 25,  0, 25,  0, 25};
        // clang-format on

        const Weights& HitPartsFrom(EHitSideAnimation side)
        {
            // Sides without a row of their own count as the front.
            switch (side)
            {
            case EHitSideAnimation::Back: return BackHitParts;
            case EHitSideAnimation::Left: return LeftHitParts;
            case EHitSideAnimation::Right: return RightHitParts;
            default: return FrontHitParts;
            }
        }

        // An index, drawn by the weights; the chest when there is none.
        size_t GetBodyPart(Weights weights)
        {
            // Turns the weights into running sums: the front row becomes 50, 50, 65, 80, 90, 100.
            // A draw of 49 finds the chest and one of 50 the left hand. The back has the same sum
            // as the chest before it and can't be found, which is how a weight of 0 rules a part
            // out.
            std::partial_sum(weights.begin(), weights.end(), weights.begin());
            const auto hit = std::ranges::upper_bound(weights, Chance::Source().Next(weights.back()));
            // With all weights at 0 no sum is above the draw, and the search ends behind the last
            // part.
            return hit == weights.end() ? 0 : static_cast<size_t>(hit - weights.begin());
        }

        constexpr int MinDice = 1;

        int Die(int range)
        {
            // The upper bound is not drawn itself, hence the added 1: a range of 10 gives 1 to 10.
            return Chance::Source().Next(MinDice, range + 1);
        }

        bool IsWonByFirst(ECheck check)
        {
            return check == ECheck::Win1 || check == ECheck::WinRnd3;
        }

        // The higher initiative wins and a coin decides between equal ones. The answer keeps the
        // two ways apart as well as the winner.
        ECheck BreakTie(float initiative1, float initiative2)
        {
            if (initiative1 != initiative2)
                return initiative1 > initiative2 ? ECheck::Win1 : ECheck::Lose2;
            return Chance::Source().NextDouble() > 0.5 ? ECheck::WinRnd3 : ECheck::LoseRnd4;
        }

        ECheck BreakTie(const CalcResult2& result)
        {
            return BreakTie(static_cast<float>(result.Player1.Initiative),
                            static_cast<float>(result.Player2.Initiative));
        }

        // The stronger side starts with the difference; answers it.
        int GiveModifier(int value1, int value2, int& modifier1, int& modifier2)
        {
            // Values of 14 and 9 give modifiers of 5 and 0, and the answer 5. At most one is above
            // zero, so their sum is the gap.
            modifier1 = std::max(value1 - value2, 0);
            modifier2 = std::max(value2 - value1, 0);
            return modifier1 + modifier2;
        }

        // With a blade in the left hand, that strikes: beside a gun or a staff always, of two blades the better throw.
        int RollMeleeDie(PlayerInCalc& side, int range)
        {
            using enum EWeaponCombination;
            const auto& profile = *side.Player->CombatProfile;
            const int die = Die(range);
            if (profile.WeaponCombination == SwordRiffle || profile.WeaponCombination == SwordStaff)
            {
                // The blade changes the parameters but not the die: beside a gun or staff there is
                // one throw.
                if (NaturalWeapons::HasOnlyLeftBlade(profile))
                    side.SetAttackParametersMelee(EHand::Left);
            }
            else if (const int second = profile.WeaponCombination == SwordSword ? Die(range) : 0; die < second)
            {
                // The second throw must be higher, not equal: 8 and then 11 strikes with the left
                // blade for 11, while 8 and 8 stays with the right.
                side.SetAttackParametersMelee(EHand::Left);
                return second;
            }
            return die;
        }

        void CalckAttack(CalcResult2& result, PlayerInCalc& side, int range)
        {
            side.AttackDice = result.AttackType == EAttackType::Melee ? RollMeleeDie(side, range) : Die(range);
            // Must stand between the throw and the sum: a handler that changes the die or the
            // modifier would come too late after it.
            side.Player->OnAttackCalc(result);
            side.AttackFinal = side.AttackModifier + side.AttackDice;
        }

        void SumProtect(PlayerInCalc& side)
        {
            // Half of the whole sum, rounded down: 5 and 8 make 13, and 6 when caught off guard.
            side.ProtectFinal = (side.ProtectModifier + side.ProtectDice) / (side.IsCaughtOffGuard ? 2 : 1);
        }

        // Where one side could never win by its sum, a 1 on a die loses the roll.
        std::optional<bool> FirstWinsByUpset(int gap, int range, int die1, int die2)
        {
            // Values of 30 and 8 give a range of 19 and a gap of 22, so the stronger side has at
            // least 23 and the weaker at most 19. If the stronger one throws a 1, the weaker wins
            // all the same. When both throw a 1, the roll goes to the first side.
            if (gap < range || (die1 != MinDice && die2 != MinDice))
                return std::nullopt;
            return die2 == MinDice;
        }

        PlayerInCalc& GetAttackWinner(CalcResult2& result)
        {
            auto &first = result.Player1, &second = result.Player2;
            // Rounded up: 11 and 8 give a range of 10. The defence rolls of GetProtectWinner round
            // down.
            const int range = result.AttackRange = (first.Attack + second.Attack + 1) / 2;
            const int gap = GiveModifier(first.Attack, second.Attack, first.AttackModifier, second.AttackModifier);
            CalckAttack(result, first, range);
            CalckAttack(result, second, range);
            result.AttackPriority = std::abs(first.AttackFinal - second.AttackFinal);
            if (const auto upset = FirstWinsByUpset(gap, range, first.AttackDice, second.AttackDice))
                return *upset ? first : second;

            bool firstWins = first.AttackFinal > second.AttackFinal;
            // The check is stored as well as used, since the log colours the winner of a tie by
            // it.
            if (result.AttackPriority == 0)
                firstWins = IsWonByFirst(result.AttackPriorityAdditionalCheck = BreakTie(result));
            auto& winner = firstWins ? first : second;
            winner.AttackPriority = result.AttackPriority;
            return winner;
        }

        PlayerInCalc& GetProtectWinner(CalcResult2& result)
        {
            auto &first = result.Player1, &second = result.Player2;
            const int range = result.ProtectRange = (first.Protect + second.Protect) / 2;
            const int gap = GiveModifier(first.Protect, second.Protect, first.ProtectModifier, second.ProtectModifier);
            // Both dice are thrown before any handler runs, so the handlers of either unit find
            // both in the record.
            first.ProtectDice = Die(range);
            second.ProtectDice = Die(range);
            first.Player->OnProtectCalc(result);
            second.Player->OnProtectCalc(result);
            SumProtect(first);
            SumProtect(second);
            result.ProtectPriority = std::abs(first.ProtectFinal - second.ProtectFinal);
            if (const auto upset = FirstWinsByUpset(gap, range, first.ProtectDice, second.ProtectDice))
                return *upset ? first : second;

            bool firstWins = first.ProtectFinal > second.ProtectFinal;
            if (result.ProtectPriority == 0)
            {
                // The first side counts by its rounded initiative, the second by the exact ones.
                const auto exact = [](const PlayerInCalc& side)
                { return side.Player->CombatProfile->Common.Initiative.GetValue(); };
                // If the first does not lead by the rounded values, the second wins with a higher
                // exact one, and the rest goes to the coin. Exact values of 5.4 and 5.2 that both
                // round to 5 are thus tossed for; the two zeros make BreakTie skip initiative.
                result.ProtectPriorityAdditionalCheck = first.Initiative > second.Initiative ? ECheck::Win1
                                                        : exact(first) < exact(second)       ? ECheck::Lose2
                                                                                             : BreakTie(0, 0);
                firstWins = IsWonByFirst(result.ProtectPriorityAdditionalCheck);
            }
            auto& winner = firstWins ? first : second;
            winner.ProtectPriority = result.ProtectPriority;
            return winner;
        }

        // One has won the attack, the other the defence: the larger margin decides.
        bool IsBlocked(CalcResult2& result, bool firstAttacks)
        {
            // References, because the point added below has to reach the record: whoever reads the
            // margins later must find the same winner.
            int& attack = (firstAttacks ? result.Player1 : result.Player2).AttackPriority;
            int& protect = (firstAttacks ? result.Player2 : result.Player1).ProtectPriority;
            if (attack == protect)
            {
                result.AdditionalCalc = BreakTie(result);
                // With 4 against 4 and the first unit attacking, a tie won by the first makes the
                // attack 5 and the blow lands. If the second wins it, the defence becomes 5 and
                // blocks.
                ++(IsWonByFirst(result.AdditionalCalc) == firstAttacks ? attack : protect);
            }
            return attack < protect;
        }

        bool HasBothProfiles(const CalcResult2& result)
        {
            return result.Player1.Hand && result.Player2.Hand;
        }
    }

    CalcResult2& CombatLogic2::Formula2(CalcResult2& result, EArmorPart armorPartName)
    {
        using enum CalcResultTypes2;
        // The record goes back without a roll and keeps the outcome it came with, which is None
        // for a new one.
        if (!HasBothProfiles(result))
            return result;
        // The attack is rolled before the defence, so handlers of the defence can already see how
        // the attack went.
        const bool firstAttacks = &GetAttackWinner(result) == &result.Player1;
        const bool firstProtects = &GetProtectWinner(result) == &result.Player1;
        // Winning both rolls settles it. Otherwise a first unit that wins the attack by 6 and
        // loses the defence by 4 gets FWinLose2 and its blow lands; with the margins turned round
        // it is FWinLose1, a block.
        if (firstAttacks == firstProtects)
            result.CalcResultType2 = firstAttacks ? FWinWin : FLoseLose;
        else if (IsBlocked(result, firstAttacks))
            result.CalcResultType2 = firstAttacks ? FWinLose1 : FLoseWin1;
        else
            result.CalcResultType2 = firstAttacks ? FWinLose2 : FLoseWin2;
        // The blow belongs to whoever won the attack roll, even when it is then blocked.
        result.InitiatorStatus = firstAttacks ? ECombatInitiator::Attacker : ECombatInitiator::Victim;
        result.ArmorPart = armorPartName;
        return result;
    }

    CalcResult2& CombatLogic2::Popravka2(CalcResult2& result)
    {
        using enum CalcResultTypes2;
        if (!HasBothProfiles(result))
            return result;
        auto &attacker = result.Player1, &defender = result.Player2;
        // One range serves both dice: an attack of 12 against a defence of 7 gives 10, and the
        // attacker adds 5.
        const int range = result.AttackRange = result.ProtectRange = (attacker.Attack + defender.Protect + 1) / 2;
        const int gap =
            GiveModifier(attacker.Attack, defender.Protect, attacker.AttackModifier, defender.ProtectModifier);
        CalckAttack(result, attacker, range);
        defender.ProtectDice = Die(range);
        defender.Player->OnProtectCalc(result);
        SumProtect(defender);

        // A defender far ahead can still be hit. An attack of 5 against a defence of 25 has a
        // range of 15 and a gap of 20, so even a 1 gives the defender 21, above the attacker's
        // best of 15, yet that 1 lets the blow through. A 1 thrown by the attacker has no such
        // effect.
        if (attacker.AttackFinal > defender.ProtectFinal)
            result.CalcResultType2 = PWinLose;
        else if (attacker.AttackFinal < defender.ProtectFinal)
            result.CalcResultType2 = gap >= range && defender.ProtectDice == MinDice ? PEqualWinLose : PLoseWin;
        else
            result.CalcResultType2 =
                IsWonByFirst(result.AdditionalCalc = BreakTie(result)) ? PEqualWinLose : PEqualLoseWin;
        result.InitiatorStatus = ECombatInitiator::Attacker;
        return result;
    }

    bool CombatLogic2::SpasBrosok(const IAttribute& attackerAtr, const IAttribute& targetAtr)
    {
        const float attack = attackerAtr.GetValue();
        // The target is saved with the share it has in the sum of both: 30 against 10 saves one
        // time in four. An attack of zero or less is saved from each time, and the limit at 0
        // keeps the range from turning negative.
        return attack <= Chance::Source().Between(0, std::max(attack + targetAtr.GetValue(), 0.0f));
    }

    // ---- where it hits ----

    EHitSideAnimation CombatLogic2::GetHitSide(Vector3 target, Vector3 player, Vector3 forward)
    {
        const auto way = target - player;
        const float angle = Vector3::Angle(forward, way);
        // The angle carries no sign, so the vertical part of the cross product tells which way the
        // turn goes.
        return PositionExt::AngleToSide(Vector3::Cross(forward, way).Y < 0 ? -angle : angle);
    }

    EHitSideAnimation CombatLogic2::GetHitSide(const Person& attackPlayer, const Person& protectPlayer)
    {
        // Seen from the unit that is struck: the side on which the attacker stands.
        return protectPlayer.GetSide(attackPlayer.Position());
    }

    ArmorPartCombat* CombatLogic2::ArmorPartForDamage(const Person& attackPlayer, const Person& protectPlayer,
                                                      CalcResult2& result)
    {
        const auto parts = protectPlayer.CombatProfile->Common.ArmorParts();
        // A unit without the full set of parts is hit on its first one, and the side is not worked
        // out. There must be at least one part.
        if (std::ssize(parts) < AttackId::ArmorPartsMax)
            return parts.front();

        result.HitSide = GetHitSide(attackPlayer, protectPlayer);
        // A copy, since weights are struck out below and the tables are shared. Their columns must
        // stand in the order of the parts.
        auto weights = HitPartsFrom(result.HitSide);
        // Broken parts and those this blow has already hit drop out, and the others share the
        // draw. From the front with the chest used up, 50 of the 100 remain, and the left hand
        // goes from 15 to 30 in a hundred.
        for (size_t i = 0; i < weights.size(); ++i)
            if (parts[i]->Hp() <= 0 || (result.CurAttack && result.CurAttack->UsedArmorParts[i]))
                weights[i] = 0;
        const size_t index = GetBodyPart(weights);
        // Marked so that the next draw for the same blow takes another part; once all are used up
        // or broken, the draw falls back to the chest.
        if (result.CurAttack)
            result.CurAttack->UsedArmorParts[index] = true;
        return parts[index];
    }
}
