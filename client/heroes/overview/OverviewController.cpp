/*
 * Shows the combat values of one hero in six folding rows, with his name, level, medals and
 * abilities. Show takes the hero, has HeroFigures calculate a profile and hands it to the rows. A
 * tap on a value comes back through OnRowClick to ShowFullInfo, which calculates the profile again
 * and places a breakdown under the tapped row. While the own hero is in view, changes of his
 * equipment or abilities lead through UpdateOwn to Show again.
 */
#include "client/heroes/overview/OverviewController.h"

#include <algorithm>
#include <vector>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/overview/HeroFigures.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Player.h"
#include "common/player/progress/TotalResults.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(OverviewController)

    void OverviewController::OnWake()
    {
        I = this;
        // FullInfoRow is not among Rows(), so it is neither folded with them nor listened to.
        for (auto* row : Rows())
            row->OnRowClick.Add(this, &OverviewController::ShowFullInfo);
        OpenStats(false);
    }

    void OverviewController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateEquipment, &OverviewController::UpdateOwn);
        Listen(PlayerModel::I->OnUpdateAbilities, &OverviewController::UpdateOwn);
        Delay(0, [this] { AbilityRow->Show(character_->Abilities); }); // its cells come when it wakes
        // On the first enabling isOwn_ is still true unless a hero was shown before, so this sets
        // character_, which the delayed call above reads.
        UpdateOwn();
    }

    // Another player's hero stays in sight, whatever becomes of one's own.
    void OverviewController::UpdateOwn()
    {
        if (isOwn_)
            Show(PlayerModel::I->Character);
    }

    void OverviewController::Show(const Ref<Character>& hero)
    {
        constexpr int PointsOfChoice = 10;
        // The live object is needed for isOwn_ to become true, else later updates would pass this
        // view by. The second call gets own itself, so it goes no deeper.
        if (const auto& own = PlayerModel::I->Character; hero != own && hero->_id == own->_id)
            return Show(own); // this is a copy of him
        character_ = hero;
        isOwn_ = hero == PlayerModel::I->Character;
        HeroNameText->Content = hero->Name;
        HeroLevel->Content =
            fmt::format("{} · {} {}", TextLocalExt::Name(hero->RaceType), TextResource::LVL, hero->Level);
        HeroIconImage->Sprite = ImageExt::GetSpriteForMessage(hero->HeroType);
        HeroRace->Sprite = ImageExt::GetSprite(hero->RaceType);
        Medals->Show(isOwn_ ? PlayerModel::I->Player->Results.Medals : std::vector<Medal>());

        // The rows get a reference into figures, which therefore has to stay until the last of
        // them is filled.
        const auto figures = HeroFigures::Of(*hero);
        auto& profile = *figures;
        SwordRow->ShowSword(profile);
        GunRow->ShowGun(profile);
        StaffRow->ShowStuff(profile);
        ArmorRow->ShowArmor(profile);
        // A level of 7 in Endurance is shown as 70.
        EnduranceRow->ShowEndurance(profile, std::to_string(hero->Levelup.Endurance * PointsOfChoice));
        ForesightRow->ShowForesight(profile, std::to_string(hero->Levelup.Foresight * PointsOfChoice));
        AbilityRow->Show(hero->Abilities);
        // An open breakdown was calculated for the earlier hero or equipment, so it is closed and
        // not refilled.
        HideFullInfo();
    }

    void OverviewController::OpenStats(bool open)
    {
        IsStatsOpen = open;
        for (auto* row : Rows())
            row->Show(open);
        HideFullInfo();
    }

    void OverviewController::HideFullInfo()
    {
        LastFull = EParamType::None;
        FullInfoRow->SetActive(false);
    }

    void OverviewController::ShowFullInfo(OverviewStatRow& row, EParamType stat, int hand)
    {
        // A second tap on the same value closes its breakdown.
        if (stat == LastFull)
            return HideFullInfo();
        LastFull = stat;

        using Stage = ECombatProfileCalc;
        const auto figures = HeroFigures::Of(*character_);
        auto& profile = *figures;
        // Looks up the value as it stood after one stage of the calculation. A stage that the
        // profile does not have is answered with the finished profile.
        const auto at = [&](Stage stage)
        {
            const auto& stages = profile.GetStages();
            const auto found = std::ranges::find(stages, stage, &CombatProfile::Stage);
            return (found == stages.end() ? profile : **found).GetAttribute(stat);
        };
        // What the steps from one stage to another have added, in percent: 100 before and 120
        // after give 20%. Two stages with equal values give an empty text.
        const auto change = [&](Stage from, Stage to)
        {
            return OverviewStatRow::GetChangeTextFull(stat, at(to)->GetProfileValue(hand),
                                                      at(from)->GetProfileValue(hand));
        };
        const auto live = profile.GetAttribute(stat);

        auto& info = *FullInfoRow;
        info.Header->Content = TextLocalExt::GetSymbolAndName(stat);
        // The changes follow the stages Base, Modules, Complects, Combinations, each measured
        // against the one before it. The lines stand in another order than the stages.
        info.ShowLine(0, TextResource::Базовый, at(Stage::Base)->GetInfo(1));
        info.ShowLine(1, TextResource::КомбинацияОружия, change(Stage::Complects, Stage::Combinations));
        info.ShowLine(2, TextResource::Модули, change(Stage::Base, Stage::Modules));
        info.ShowLine(3, TextResource::Комплект, change(Stage::Modules, Stage::Complects));
        // A coefficient is compared with 1, so 1.15 reads as 15%, unless the stat is an interval,
        // where the two change places.
        info.ShowLine(4, TextResource::ВременныйБонус,
                      OverviewStatRow::GetChangeTextFull(stat, live->GetCoef(hand), 1));
        info.ShowLine(5, TextResource::Взвод, "");
        // The breakdown goes to the end first, so that it no longer counts among the children
        // before the row. With the breakdown at 1 and the row at 3, the row moves to 2 and the
        // breakdown lands at 3, right below it. Taking the row's index without this step would
        // give 4, one place too low.
        info.GetObject().SetSiblingIndex(info.GetObject().Parent()->ChildCount());
        info.GetObject().SetSiblingIndex(row.GetObject().SiblingIndex() + 1);
        info.SetActive(true);
        info.Show(true);
    }
}
