/*
 * Draws the classes of one characteristic as a row of cells, with bars that show how far the skill
 * has come along them. Init fills the cells and then the bars from the hero passed in;
 * GetOpenCells decides how many cells are unlocked, and ShowCell gives a cell its look.
 * ChangeLeagueController is asked whether a full reset is on, which stops held classes from
 * keeping tiers open and puts prices on open cells.
 */
#include "client/heroes/growth/ClassLineController.h"

#include <algorithm>
#include <array>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/heroes/growth/ClassesViewController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/bonuses/EActiveStatus.h"
#include "common/texts/GameTexts.h"
#include "platform/time/Ease.h"
#include "platform/time/Tween.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ClassTableDescription, ClassLineController)

    namespace
    {
        constexpr int FirstTier = 3, SecondTier = 5, AllCells = 6; // cells up to the end of a tier

        // Whether the hero holds a class of these cells, `to` left out.
        bool CheakTierForActiveClass(const Character& hero, const CharacteristicType& line, int from, int to)
        {
            // Holding the class is enough here; its status is not asked.
            return std::any_of(line.Classes.begin() + from, line.Classes.begin() + to,
                               [&](EHeroClass one) { return std::ranges::count(hero.Classes, one) > 0; });
        }
    }

    float ClassLineController::GetExtentLine(int percent)
    {
        constexpr std::array Ends{0, FirstTier, SecondTier, AllCells};
        // The tiers have 3, 2 and 1 cells but equal percents, so a percent is first placed within
        // its tier. Halfway through the second, tier is 1 and within 0.5, which gives 4 of 6
        // cells, or about 0.67. From three full tiers on, tier stays at 2 and within at 1, so the
        // result stays at 1.
        const auto tier = static_cast<size_t>(std::clamp(percent / TierPercents, 0, 2));
        const float within = std::min(static_cast<float>(percent) / TierPercents - static_cast<float>(tier), 1.0f);
        return std::lerp(static_cast<float>(Ends[tier]), static_cast<float>(Ends[tier + 1]), within) / AllCells;
    }

    float ClassLineController::GetExtentLine2(int percent)
    {
        // Moves in whole cells where GetExtentLine glides: value 1 gives 0, value 4 gives 0.5 and
        // value 7 gives 1.
        return static_cast<float>(Characteristic::GetValueBySkillPercent(percent) - 1) / AllCells;
    }

    // A class that he holds keeps its tier open, but not through a full reset.
    int ClassLineController::GetOpenCells(const Character& hero) const
    {
        const auto& line = hero.Characteristics->GetCharacteristic(ViewType);
        const auto isHeld = [&](int from, int to)
        { return !ChangeLeagueController::IsFullReset() && CheakTierForActiveClass(hero, *line.GetLine(), from, to); };
        // The second tier opens at exactly TierPercents and the third at twice that. Below the
        // first threshold, a held class of the second tier gets past this check, and unless one of
        // the third is held too, the last line then gives 5 cells.
        if (line.Percent < TierPercents && !isHeld(FirstTier, SecondTier))
            return FirstTier;
        return line.Percent < 2 * TierPercents && !isHeld(SecondTier, AllCells) ? SecondTier : AllCells;
    }

    void ClassLineController::Init(const Character& hero, bool speedUpdate)
    {
        constexpr float CellSeconds = 0.3f, Stagger = 0.06f, BarSeconds = 1;
        const auto& line = hero.Characteristics->GetCharacteristic(ViewType);
        const int open = GetOpenCells(hero);
        Title->Content = TextLocalExt::Name(line.Type);
        for (size_t i = 0; i < Cells.size(); ++i)
        {
            auto& cell = *Cells[i];
            // ShowCell reads Class, so it is set first. With more cells than classes in the line,
            // at() throws.
            cell.Class = line.GetLine()->Classes.at(i);
            ShowCell(cell, hero, static_cast<int>(i) < open);
            if (speedUpdate)
                continue;
            // The icons pop in one after another; the one at index 5 starts after 0.3 seconds.
            cell.ClassIcon->GetTransform().SetScale(0);
            Tweens::Scale(cell.ClassIcon->GetTransform(), 1, CellSeconds)
                .SetEase(EEase::OutBack)
                .SetDelay(static_cast<float>(i) * Stagger);
        }
        // Emptied so that the bars grow from nothing; a quick update lets them move on from where
        // they stand.
        if (!speedUpdate)
            for (const auto& bar : {Progress, Progress2, NAProgress, NAProgress2})
                bar->FillAmount = 0;
        ShowBars(hero, speedUpdate ? 0.1f : BarSeconds);
    }

    void ClassLineController::ShowBars(const Character& hero, float seconds)
    {
        const auto& line = hero.Characteristics->GetCharacteristic(ViewType);
        // Percents above the hero's limit do not count. With 40 percent and a limit of 36, the
        // texts and the Progress bars stop at 36, while the NAProgress bars run on to 40 and show
        // the part held back.
        const int counted = std::min(line.Percent, line.GetLimitSckillPersent(hero));
        CharacteristicValue->Content = std::to_string(Characteristic::GetValueBySkillPercent(counted));
        CharacteristicPersent->Content = fmt::format("{}%", counted);
        for (const auto& [bar, extent] : {std::pair{NAProgress, GetExtentLine(line.Percent)},
                                          {NAProgress2, GetExtentLine2(line.Percent)},
                                          {Progress, GetExtentLine(counted)},
                                          {Progress2, GetExtentLine2(counted)}})
        {
            // An earlier fill may still be running and would compete with the new one for the bar.
            Tweens::Kill(*bar);
            Tweens::Fill(*bar, extent, seconds);
        }
    }

    void ClassLineController::ShowCell(ClassTableDescription& cell, const Character& hero, bool isOpen)
    {
        const auto status = hero.GetClassStatus(cell.Class);
        const bool isHeld = std::ranges::count(hero.Classes, cell.Class) > 0;
        cell.ClassIcon->Sprite = ImageExt::GetSprite(cell.Class);
        cell.ClassIcon->SetAlpha(isOpen ? 1 : 0.2f);
        cell.Lock->SetActive(!isOpen);
        cell.GoldImage->SetActive(status == EActiveStatus::Active);

        const auto* reset = ChangeLeagueController::IsFullReset() ? ChangeLeagueController::I.Get() : nullptr;
        // The order matters: a closed cell names the percent that opens its tier, TierPercents for
        // tier 2 and twice that for tier 3, even if the class is held. A held class comes next,
        // and so shows no price during a full reset.
        cell.NAText->Content =
            !isOpen  ? fmt::format("{}%", (PlayerClassCollection::GetData(cell.Class).Tier - 1) * TierPercents)
            : isHeld ? (status == EActiveStatus::Active ? "" : "N/A")
            : reset  ? fmt::format("-{}% XP", reset->GetPrice(cell.Class))
                     : "";
        constexpr float Edge = 10, Words = 30;
        // Has to follow the text, as the icon leaves 30 instead of 10 on one side when there are
        // words to show.
        cell.ClassIcon->Area().Fill({Edge, cell.NAText->Content.empty() ? Edge : Words}, {Edge, Edge});

        // The fade below loops without end, so the one from an earlier call has to be killed
        // before another starts.
        Tweens::Kill(*cell.HighLight);
        cell.HighLight->SetActive(ClassesViewController::CanTake(hero, cell.Class));
        cell.HighLight->SetAlpha(0);
        if (cell.HighLight->IsActive())
            Tweens::Fade(*cell.HighLight, 1, 1).SetLoops(-1, ELoop::BackAndForth);
    }
}
