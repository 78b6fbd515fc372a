/*
 * Compares a hero before and after a change and shows the difference twice, in widgets and as a
 * line of text. Show has both combat profiles calculated, then passes one summary through
 * ShowSkill and ShowPrimaries, which fill their widgets and append what has changed. The summary
 * also steers the search for the skill: once it holds something, no further skill is looked at.
 */
#include "client/heroes/growth/CharacteristicUIController.h"

#include <algorithm>
#include <array>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/quests/NotificationController.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/Atribute.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/Primaries.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/Levelup.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/texts/GameTexts.h"
#include "common/util/StringExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CharacteristicUIController)

    namespace
    {
        constexpr float LeastFisik = 80, MostFisik = 230, LeastPrimary = 5;

        std::string Line(EParamType stat, float change)
        {
            // The no-break space keeps the name and its number together when the text wraps.
            return TextLocalExt::Name(stat) + "\u00a0" + StringExtensions::ToStringPlusMinus(ToIntHalfAway(change));
        }

        Primaries GetPrimaries(const Character& hero)
        {
            return hero.Characteristics->GetPrimariesBase().Sum(*hero.Levelup.Primaries);
        }

        // What the next value of a characteristic adds.
        std::array<Atribute, 6> GetNextGains(const Character& hero, size_t index)
        {
            auto raised = *hero.Characteristics;
            auto& skill = *raised.GetPrimaryCharacteristics()[index];
            const int value = skill.Value();
            // The percent climbs on the copy until the value steps up. Where no higher value comes
            // within reach, the loop gives up after TaerPercents + 1 steps, which is 19.
            for (int step = 0; step <= CharacteristicUIController::TaerPercents && skill.Value() == value; ++step)
                ++skill.Percent;
            return raised.GetPrimariesBase().GetDelta(GetPrimaries(hero)).ToArray();
        }
    }

    void CharacteristicUIController::Show(const CharacterChange& change)
    {
        // ShowSkill reads the CombatProfile of both heroes, so both have to be worked out before
        // it runs.
        change.Old->CalculateCombatProfile();
        change.New->CalculateCombatProfile();
        const auto old = change.Old->Characteristics->GetPrimaryCharacteristics();
        const auto now = change.New->Characteristics->GetPrimaryCharacteristics();
        Lines summary;
        // Just the first skill whose percent differs is shown, because ShowSkill fills the summary
        // and so ends the loop. If none differs, the skill widgets stay as they were.
        for (size_t i = 0; i < now.size() && summary.empty(); ++i)
            if (old[i]->Percent != now[i]->Percent)
                ShowSkill(*change.Old, *change.New, i, summary);
        ShowPrimaries(*change.Old, *change.New, summary);
        // The first star stands in the format itself, as join puts its separator only between
        // entries.
        SubInfo->Content = fmt::format("{}:\n\u2605{}", TextLocalExt::GetRandomReplica(EReplica::SkillChange),
                                       fmt::join(summary, "   \u2605"));
    }

    void CharacteristicUIController::ShowSkill(const Character& old, const Character& now, size_t index, Lines& summary)
    {
        const auto& before = *old.Characteristics->GetPrimaryCharacteristics()[index];
        const auto& skill = *now.Characteristics->GetPrimaryCharacteristics()[index];
        const auto& line = *skill.GetLine();
        const auto percents = static_cast<float>(skill.Percent - before.Percent);
        // The limit is at least one tier, so that limit - TaerPercents cannot fall below 0: a
        // limit of 36 gives 18 to 36, and one of 10 is raised to give 0 to 18.
        const auto limit = static_cast<float>(std::max(TaerPercents, skill.GetLimitSckillPersent(now)));
        Characteristic->Show(percents, static_cast<float>(skill.Percent), limit, limit - TaerPercents, limit,
                             Common::Font::GetSymbol(skill.Type), TextLocalExt::Name(line.Skill));

        const int most = skill.GetMaxValueBySkillPercent(), values = skill.Value() - before.Value();
        const auto gains = GetNextGains(now, index);
        // The flags cover the tier that ends at most: 2, 3 and 4 if it is 4, then 5 and 6 if it is
        // 6, and 7 alone if it is 7. They share the same gains, those of the step after the
        // current value.
        Chars.at(0)->Show(gains, skill, most - 2, most < 5, values);
        Chars.at(1)->Show(gains, skill, most - 1, most < 7, values);
        Chars.at(2)->Show(gains, skill, most, true, values);

        const float fisik = now.CombatProfile->Common.GetFisik100(line.Type);
        const float fisikChange = fisik - old.CombatProfile->Common.GetFisik100(line.Type);
        Fisik->Show(fisikChange, fisik, MostFisik, LeastFisik, MostFisik, Common::Font::GetSymbol(line.Fisik));

        Good->SetActive(percents > 0);
        Bad->SetActive(percents < 0);
        auto& arrow = (percents > 0 ? Good : Bad)->GetTransform();
        // A punch still running on this arrow is ended first, so that two do not scale it at once.
        Tweens::Kill(arrow, true);
        Tweens::PunchScale(arrow, {0.4f, 0.4f, 0}, 1.5f, 4);

        // Added without a condition, since Show relies on it to stop after one skill.
        summary.push_back(Line(line.Skill, percents));
        if (values != 0)
            summary.push_back(Line(skill.Type, static_cast<float>(values)));
        if (fisikChange != 0)
            summary.push_back(Line(line.Fisik, fisikChange));
    }

    void CharacteristicUIController::ShowPrimaries(const Character& old, const Character& now, Lines& summary)
    {
        const auto before = GetPrimaries(old).ToArray(), after = GetPrimaries(now).ToArray();
        const auto pool = now.Characteristics->GetPrimariesPool(now).ToArray();
        // The greatest entry of the pool serves as one scale for the primaries, so that their
        // items can be compared with each other.
        const float most = std::ranges::max(pool, {}, &Atribute::V).V;
        for (size_t i = 0; i < after.size(); ++i)
        {
            // The arrays are matched by position, and Primaries needs an item for each entry, or
            // at() throws.
            const float change = after[i].V - before[i].V;
            Primaries.at(i)->Show(change, after[i].V, pool[i].V, LeastPrimary, most, CharFlagItem::GetSign(after[i].T));
            if (change != 0)
                summary.push_back(Line(after[i].T, change));
        }
    }
}
