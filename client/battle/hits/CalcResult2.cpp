/*
 * Keeps the record of one blow and turns it into rich text for the combat log, told from our
 * hero's side. The constructor sets up both sides and takes a new id; the contests later fill in
 * dice, margins and outcome, and GetOutputResultsText reads them last. It first settles which side
 * is our hero's, then has small helpers write durability, rolls and margins in that order. Who won
 * a tie is found by comparing addresses with Player1 and Player2, so the helpers must be handed
 * the record's own sides, not copies.
 */
#include "client/battle/hits/CalcResult2.h"

#include <fmt/format.h>

#include "client/battle/hits/HitSigns.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/weapons/Font.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    namespace
    {
        // Raised before it is handed out, so the first id is 1 and a fresh count does not meet
        // NoSplash, which is -1.
        int calcResultIdCounter = 0;
        RESETS(Run, calcResultIdCounter)

        std::string InPriorityColor(const std::string& text, bool isMarked)
        {
            return isMarked ? "<color=magenta>" + text + "</color>" : text;
        }

        // The bonus in brackets is already part of the sum before it: a die of 12 with a modifier
        // of 5 reads as 17(+5).
        std::string Roll(std::string_view sign, int final, int modifier, bool wonTie)
        {
            // GiveModifier leaves the weaker side at 0, and that side gets no brackets.
            const auto bonus = modifier > 0 ? fmt::format("(+{0})", modifier) : "";
            return InPriorityColor(fmt::format("{0}{1}{2}", sign, final, bonus), wonTie);
        }

        std::string AddAttack(const CalcResult2& result, const PlayerInCalc& side, EAdditionalCheckResult check)
        {
            return Roll(HitSigns::Attack, side.AttackFinal, side.AttackModifier,
                        result.IsWinnerInAdditionCalc(side, check));
        }

        // The sum may have been halved for a side caught off guard while the modifier is shown
        // whole: a die of 7 with 5 gives 6(+5).
        std::string AddProtect(const CalcResult2& result, const PlayerInCalc& side, EAdditionalCheckResult check)
        {
            return Roll(HitSigns::Defence, side.ProtectFinal, side.ProtectModifier,
                        result.IsWinnerInAdditionCalc(side, check));
        }

        std::string ShowDurability(const CalcResult2& result, const PlayerInCalc& side)
        {
            // The threshold starts at 0, so without the first test a side with no initiative at
            // all would be coloured as leading.
            const bool leads =
                side.DifficultInitiative > 0 && side.DifficultInitiative >= result.PlayerDifficultInitiative;
            return fmt::format("{0}{1} {2}{3}{4}{5}", InPriorityColor(std::to_string(side.TotalDurability), leads),
                               side.GetDamageText(), side.GetEnergyDamageText(), side.AdditionInfo,
                               side.Zaryad ? HitSigns::Charged : "",
                               &side == &result.Player1 ? HitSigns::Initiator : "");
        }

        // When each has won one roll: the margin of our hero's, then the other.
        std::string Margins(const CalcResult2& result, const PlayerInCalc& own, const PlayerInCalc& other)
        {
            using enum CalcResultTypes2;
            // Taken from the final sums and not from the sides' priorities, because IsBlocked adds
            // a point there to break a tie. Equal margins thus read as 3/3, with the winner's
            // coloured.
            auto first = fmt::format("{0}{1}", HitSigns::Attack, std::abs(own.AttackFinal - other.AttackFinal));
            auto second = fmt::format("{0}{1}", HitSigns::Defence, std::abs(own.ProtectFinal - other.ProtectFinal));
            const bool firstWonAttack = result.CalcResultType2 == FWinLose1 || result.CalcResultType2 == FWinLose2;
            // Our hero's margin is that of the roll he won. If he is the second unit and the first
            // won the attack, he won the defence, so the defence margin moves to the front. If he
            // is second and the first lost the attack, the attack margin stays there.
            if (firstWonAttack != result.IsFirstMainPlayer)
                std::swap(first, second);
            return " : " + InPriorityColor(first, result.IsWinnerInAdditionCalc(own, result.AdditionalCalc)) + "/" +
                   InPriorityColor(second, result.IsWinnerInAdditionCalc(other, result.AdditionalCalc));
        }

        std::string Rolls(const CalcResult2& result, const PlayerInCalc& own, const PlayerInCalc& other)
        {
            if (!result.IsFormula())
            {
                // A contest of attack against defence has one roll for each side, so the first
                // unit shows its attack and the second its defence, and our hero's still comes
                // first.
                const auto tie = result.AdditionalCalc;
                return TextResource::П + (result.IsFirstMainPlayer
                                              ? AddAttack(result, own, tie) + "/" + AddProtect(result, other, tie)
                                              : AddProtect(result, own, tie) + "/" + AddAttack(result, other, tie));
            }
            const auto attackTie = result.AttackPriorityAdditionalCheck;
            const auto protectTie = result.ProtectPriorityAdditionalCheck;
            // Relies on the order of the enumerators: within a formula, the outcomes from
            // FWinLose1 on are those where each side won one roll.
            const bool isSplit = result.CalcResultType2 >= CalcResultTypes2::FWinLose1;
            return TextResource::Ф + AddAttack(result, own, attackTie) + "/" + AddAttack(result, other, attackTie) +
                   " " + AddProtect(result, own, protectTie) + "/" + AddProtect(result, other, protectTie) +
                   (isSplit ? Margins(result, own, other) : "");
        }
    }

    // The hand given is that of the first unit; the second one answers with its right.
    CalcResult2::CalcResult2(Person& player1, Person& player2, EHand hand, EAttackType attack, bool useTwoHandsEffect)
        : Player1(player1, player2, attack, hand),
          Player2(player2, player1, attack, EHand::Right),
          Id(CalcResult2IdCounter()),
          AttackType(attack),
          UseTwoHandsEffect(useTwoHandsEffect),
          IsFirstMainPlayer(player1.IsMainPlayer)
    {
    }

    int CalcResult2::CalcResult2IdCounter()
    {
        // Each new record uses up an id, also when InitDamage then replaces it with that of the
        // attack. Three targets may use up 5, 6 and 7 and all carry 5.
        return ++calcResultIdCounter;
    }

    bool CalcResult2::IsShoted() const
    {
        using enum CalcResultTypes2;
        // Of the split outcomes, those ending in 2 are the ones where the attack margin beat the
        // defence margin. FLoseLose counts too: there the second unit won both rolls and its
        // answer lands.
        const auto type = CalcResultType2;
        return type == FWinWin || type == FLoseLose || type == FWinLose2 || type == FLoseWin2 || type == PWinLose ||
               type == PEqualWinLose;
    }

    bool CalcResult2::IsWinnerInAdditionCalc(const PlayerInCalc& player, EAdditionalCheckResult check) const
    {
        using enum EAdditionalCheckResult;
        // Without a tie nobody is the winner. Otherwise the first unit has Win1 and WinRnd3, and
        // the two remaining values belong to the second.
        return check != No0 && &player == (check == Win1 || check == WinRnd3 ? &Player1 : &Player2);
    }

    std::string CalcResult2::GetOutputResultsText() const
    {
        const auto& own = IsFirstMainPlayer ? Player1 : Player2;
        const auto& other = IsFirstMainPlayer ? Player2 : Player1;
        // The first row holds symbols and durability, the second the rolls, moved in for a further
        // target of the same attack.
        const auto line =
            fmt::format("<size=38>{0}{1}</size> {2} / {3}\r\n{4}{5}",
                        Common::Font::GetAttackSymbol(AttackType, CalcResultType2, true, IsFirstMainPlayer),
                        Common::Font::GetAttackSymbol(AttackType, CalcResultType2, false, IsFirstMainPlayer),
                        ShowDurability(*this, own), ShowDurability(*this, other), IsFurtherTarget ? "   " : "",
                        Rolls(*this, own, other));
        // A blow that was rolled but not carried out is greyed as a whole; the colours set inside
        // the line are nested in the grey.
        return CalcRealized ? line : SceneComponentsExt::InColor(line, Color{0.5f, 0.5f, 0.5f, 1});
    }
}
