/*
 * Writes one group of combat values into a header and numbered lines, each value followed by its
 * change in percent against the first stage of the profile. The Show methods for the single groups
 * choose the stats, their decimals and the hand, and pass them through ShowAuto, ShowCustom or
 * ShowChance to ShowString. That one fills the line and ties its button to OnRowClick with the
 * same stat and hand. Folding is separate and touches only the data, the arrow and the background.
 */
#include "client/heroes/overview/OverviewStatRow.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/ParamTypeExt.h"
#include "common/texts/GameTexts.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(OverviewStatRow)

    using P = EParamType;

    namespace
    {
        // 0 when the right hand strikes so, else 1. Turrets and mercenaries hold no weapon that would tell.
        int HandFor(const CombatProfile& profile, EAttackType type)
        {
            // An unarmed right hand is judged by its ranged damage alone, whatever type was asked
            // for. The answer 1 does not prove that the left hand has the type, so callers first
            // check that the profile has such a weapon at all.
            const auto& right = profile.RightHand;
            const bool isArmed = right.AttackType != EAttackType::None;
            return (isArmed ? right.AttackType == type : right.RangeDamage.V > 0) ? 0 : 1;
        }
    }

    void OverviewStatRow::Show(bool open)
    {
        constexpr float Seconds = 0.25f;
        Data->SetActive(open);
        Arrow->SetLocalAngles({0, 0, open ? 180.0f : 0});
        // A quick second tap may come within the quarter of a second, and the earlier fill must
        // not run against the new one.
        Tweens::Kill(*BackOpened);
        Tweens::Fill(*BackOpened, open ? 1.0f : 0, Seconds);
    }

    std::string OverviewStatRow::GetChangeTextFull(EParamType stat, float value, float base)
    {
        // For an interval less is better, so the two are swapped and the change comes out as one
        // of speed: 0.8 against a base of 1 becomes 1 against 0.8, which is +25%.
        if (ParamTypeExt::IsInterval(stat))
            std::swap(value, base); // of the speed
        // Guards the division. After a swap it is the present value that is tested for zero here,
        // not the base.
        return base == 0 ? "" : GetChangeText((value - base) * 100 / base);
    }

    std::string OverviewStatRow::GetChangeText(float change)
    {
        // Rounding comes before the test, so a change of 0.3% leaves no text instead of a coloured
        // 0%. A gain is written without a plus, as (12%), and a loss with its minus.
        const int percents = MathExtensions::Round(change);
        return percents == 0
                   ? ""
                   : fmt::format("<size=22><color={}>({}%)</color></size>", percents > 0 ? "Ours" : "Worse", percents);
    }

    std::string OverviewStatRow::GetPatamText(EParamType stat, float value, float base, int digits)
    {
        // The change is taken from the unrounded values: 12.34 against 10 with one digit gives
        // 12.3 and (23%).
        return fmt::format("{}{}", MathExtensions::Round(value, digits), GetChangeTextFull(stat, value, base));
    }

    void OverviewStatRow::ShowHeader(EParamType stat, const std::string& value)
    {
        Header->Content = StringExtensions::ToUpper(TextLocalExt::Name(stat));
        Header1->Content = value;
    }

    void OverviewStatRow::ShowLine(int index, const std::string& name, const std::string& value)
    {
        // An index beyond the lines set up in the scene throws here, as at() checks the range.
        auto& line = *Stats.at(static_cast<size_t>(index));
        line.Name->Content = name;
        line.Count->Content = value;
    }

    void OverviewStatRow::ShowString(int index, EParamType stat, const std::string& value, int hand)
    {
        ShowLine(index, TextLocalExt::GetSymbolAndName(stat), value);
        // Only this path gives a line its click. The breakdown calls ShowLine directly and so
        // leaves its buttons as they are.
        SceneComponentsExt::SetOnClick(*Stats.at(static_cast<size_t>(index))->Button,
                                       [this, stat, hand] { OnRowClick(*this, stat, hand); });
    }

    // Place in the array is the number of the line. Both values are read for the same hand,
    // otherwise the change would compare two different weapons.
    void OverviewStatRow::ShowAuto(CombatProfile& profile, const std::array<Line, 6>& lines)
    {
        // The first stage is the base of each comparison, so the list of stages must not be empty.
        auto& base = *profile.GetStages().front();
        for (int index = 0; const auto& [stat, digits, hand] : lines)
            ShowString(index++, stat,
                       GetPatamText(stat, profile.GetAttribute(stat)->GetProfileValue(hand),
                                    base.GetAttribute(stat)->GetProfileValue(hand), digits),
                       hand);
    }

    void OverviewStatRow::ShowCustom(int index, EParamType stat, const CombatCommon& now, const CombatCommon& base,
                                     Getter get)
    {
        // For values that are read through a getter of CombatCommon and belong to no hand. They
        // have no decimals, and a tap reports hand 0.
        ShowString(index, stat, GetPatamText(stat, (now.*get)(), (base.*get)(), 0), 0);
    }

    void OverviewStatRow::ShowChance(int index, const Atribute& stake)
    {
        // A stake of 30 with a chance of 12 reads 30/12%. It has no change against the base.
        ShowString(index, stake.T, fmt::format("{:.0f}/{:.0f}%", stake.V, stake.P), 0);
    }

    void OverviewStatRow::ShowSword(CombatProfile& profile)
    {
        ShowHeader(P::MeleeDPS, profile.GetParamInfo(P::MeleeDPS, 0));
        // Digits and hand that are left out are 0: whole numbers of the right hand.
        ShowAuto(profile, {{{P::MeleeAttack},
                            {P::MeleeAttackSpeed, 2},
                            {P::MeleeAttackArea, 1},
                            {P::MeleeMaxTargets},
                            {P::AttackAngle},
                            {P::MeleeAttackDistance, 1}}});
    }

    void OverviewStatRow::ShowGun(CombatProfile& profile)
    {
        // The row is switched on again as well as off, since the same row serves one hero after
        // another. When it is hidden its old texts stay in it, unseen.
        SetActive(profile.IsRiffleCombination());
        if (!profile.IsRiffleCombination())
            return;
        // A gun may be in either hand, and the lines given this hand read that weapon. The attack
        // in the first line is read for hand 0.
        const int hand = HandFor(profile, EAttackType::Ranged);
        ShowHeader(P::RangeDPS, profile.GetParamInfo(P::RangeDPS, 0));
        ShowAuto(profile, {{{P::RangeMagicAttack},
                            {P::RangeShotsInLine, 0, hand},
                            {P::RangeDamageRadius, 1, hand},
                            {P::RangeAccuracy, 2, hand},
                            {P::RangeHolder, 0, hand},
                            {P::RangeAttackRange, 0, hand}}});
    }

    void OverviewStatRow::ShowStuff(CombatProfile& profile)
    {
        // Staffs share the header stat with guns but have their own condition, so each of the two
        // rows decides for itself whether it is seen.
        SetActive(profile.IsStuffCombination());
        if (!profile.IsStuffCombination())
            return;
        const int hand = HandFor(profile, EAttackType::Magic);
        ShowHeader(P::RangeDPS, profile.GetParamInfo(P::RangeDPS, 0));
        ShowAuto(profile, {{{P::RangeMagicAttack},
                            {P::RangeAttackSpeed, 2, hand},
                            {P::RangePereskok, 0, hand},
                            {P::RangeReloading, 1, hand},
                            {P::RangeHolder, 0, hand},
                            {P::RangeAttackRange, 0, hand}}});
    }

    void OverviewStatRow::ShowArmor(CombatProfile& profile)
    {
        // The header has a figure of its own from Common, while the six lines compare with the
        // base as usual.
        ShowHeader(P::TotalDurability, fmt::format("{:.0f}", profile.Common.GetDurabilityDps()));
        ShowAuto(profile, {{{P::MeleeDefence},
                            {P::MeleeArmor},
                            {P::RangeDefence},
                            {P::RangeArmor},
                            {P::MagicDefence},
                            {P::MagicArmor}}});
    }

    void OverviewStatRow::ShowEndurance(CombatProfile& profile, const std::string& endurance)
    {
        // Pairs each stat, which gives the name and the tap, with the getter that yields its
        // number. The order of the pairs is that of the lines.
        static constexpr std::pair<P, Getter> Lines[] = {
            {P::BodyVision, &CombatCommon::GetVision100},         {P::MindImmunity, &CombatCommon::GetImmunity100},
            {P::MindInitiative, &CombatCommon::GetInitiative100}, {P::BodyMovement, &CombatCommon::GetMovement100},
            {P::BodyCharge, &CombatCommon::GetCharge100},         {P::MindStamina, &CombatCommon::GetStamina100}};
        ShowHeader(P::Endurance, endurance);
        const auto& base = profile.GetStages().front()->Common;
        for (int index = 0; const auto& [stat, get] : Lines)
            ShowCustom(index++, stat, profile.Common, base, get);
    }

    void OverviewStatRow::ShowForesight(CombatProfile& profile, const std::string& foresight)
    {
        ShowHeader(P::Foresight, foresight);
        const auto& all = profile.Common;
        // Each stake carries its own stat in T, so the order here decides only the line in which
        // it appears.
        for (int index = 0;
             const auto* stake : {&all.Weakness, &all.Critical, &all.Extension, &all.Dodge, &all.Reversal, &all.Refill})
            ShowChance(index++, *stake);
    }
}
