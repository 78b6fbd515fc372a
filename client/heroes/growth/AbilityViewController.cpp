/*
 * Lists the abilities of the hero's classes and opens a page about the one that is clicked.
 * ShowAbiInfo stores it in ViewedAbi, swaps the list for the page and lets AbilityLeftController
 * highlight the slots that fit. A click there sets InsertIndex and calls OnGetItClick, while the
 * page's own button leaves it at -1; both end in AbilitySlots::Place and then ResetView. When the
 * hero's abilities change, the header and the lines are filled again, but not the open page.
 */
#include "client/heroes/growth/AbilityViewController.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/growth/AbilityLeftController.h"
#include "client/heroes/growth/AbilitySlots.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/heroes/Character.h"
#include "common/texts/GameTexts.h"
#include "platform/time/Tween.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(AbilityLine, AbilityViewController)

    void AbilityViewController::OnEnable()
    {
        Listen(PlayerModel::I->OnUpdateAbilities, &AbilityViewController::ShowLines);
        ShowLines();
    }

    bool AbilityViewController::IsOwn(EAbility ability)
    {
        return std::ranges::count(PlayerModel::I->Character->Classes, PlayerAbilityCollection::Get(ability).Class) > 0;
    }

    void AbilityViewController::UpdateHeader()
    {
        const auto& hero = *PlayerModel::I->Character;
        const int used = hero.Abilities.GetAbilitiesCount(), all = hero.GetAbilityPoints();
        PointsText->Content = LocalText::Get("AbilityPoints", used, all);

        // Sized by the larger number, so that the fill below stays inside even when more abilities
        // are held than there are points. With 3 used of 5 there are three used marks and two free
        // ones; with 6 of 5, six used ones.
        std::vector<bool> points(static_cast<size_t>(std::max(used, all)));
        std::fill_n(points.begin(), used, true);
        points_.ShowAll(points, *PointPrefab, *AbilityPointCount,
                        [](bool isUsed, Image& mark)
                        {
                            // A mark may still be fading from an earlier fill, so the fade ends
                            // before the colour is set anew.
                            Tweens::Kill(mark);
                            mark.Color = isUsed ? Colors::ActiveGeen : Color::White;
                            if (!isUsed)
                                Tweens::Fade(mark, 0.15f, 1).SetLoops(-1, ELoop::BackAndForth);
                        });
    }

    void AbilityViewController::ShowLines()
    {
        UpdateHeader();
        auto& hero = *PlayerModel::I->Character;
        HelpText->Content = LocalText::Get(hero.Classes.empty() ? "OutfitNoAbilities" : "AbilityHelp");
        lines_.ShowAll(hero.Classes, *LinePrefab, *LinesRoot,
                       [&](EHeroClass kind, AbilityLine& line)
                       {
                           line.ClassIcon->Sprite = ImageExt::GetSprite(kind);
                           line.ClassName->Content = TextLocalExt::Name(kind);
                           // This is a copy, so sorting it leaves the shared class data in its own
                           // order.
                           auto abilities = PlayerClassCollection::GetData(kind).Abilities;
                           // Cells are filled by index, so this brings abilities of the same
                           // energy together; being stable, it keeps the order of the class within
                           // each energy.
                           std::ranges::stable_sort(abilities, {}, &PlayerAbility::Energy);
                           for (size_t i = 0; i < line.Abilities.size(); ++i)
                           {
                               auto& cell = *line.Abilities[i];
                               // A cell beyond the last ability, or for an empty one, is switched
                               // off and skipped, which also keeps the index below in range.
                               cell.SetActive(i < abilities.size() && abilities[i].Id != EAbility::None);
                               if (!cell.GetObject().IsActiveSelf())
                                   continue;
                               const auto id = abilities[i].Id;
                               cell.Show(id, abilities[i].Energy);
                               // Selected means that the hero already has the ability in a slot.
                               cell.Button->SetSelected(
                                   std::ranges::count(hero.Abilities.GetEnergyAbilyties(abilities[i].Energy), id) > 0);
                               // The id is captured by value because the sorted copy is gone by
                               // the time of the click.
                               SceneComponentsExt::SetOnClick(*cell.Button, [this, id] { ShowAbiInfo(id); });
                           }
                       });
    }

    void AbilityViewController::ShowAbiInfo(EAbility ability)
    {
        AudioCollection::UiClick();
        const auto& data = PlayerAbilityCollection::Get(ability);
        const auto info = TextLocalExt::LoadInfo(data);
        ViewedAbi = ability;
        // A slot chosen for an earlier ability must not carry over to this one.
        InsertIndex = -1;
        AbiList->SetActive(false);
        AbiDetail->SetActive(true);
        AbiImage->Sprite = ImageExt::GetSprite(ability);
        AbiColor->Color = AbilitySlots::ColorOf(data.Energy);
        AbiTitle->Content = info.Name;
        AbiKind->Content = fmt::format("{} · {}", TextLocalExt::Name(data.Class),
                                       LocalText::Get(fmt::format("AbilityEffect{}", ToNumber(data.Effect))));
        Description->Content = info.Description;
        ClassIcon->Sprite = ImageExt::GetSprite(data.Class);
        // A linked ability can belong to a class that the hero lacks; its page opens, but without
        // the button to take it.
        GetItButton->SetActive(IsOwn(ability));
        ShowSynergies(data);
        AbilityLeftController::I->HighlightColumn(ability);
    }

    void AbilityViewController::ShowSynergies(const PlayerAbility& ability)
    {
        constexpr size_t most = 5;
        auto first = ability.Synergy;
        // Cuts the copied list to five; the minimum keeps a shorter one from being padded with
        // blank entries.
        first.resize(std::min(first.size(), most));
        synergies_.ShowAll(
            first, *SinergyPrefab, *SinergyAbiList,
            [this](const PlayerAbilitySynergy& synergy, TwoTextImageController& view)
            {
                const auto& other = synergy.GetAbility();
                view.Show({ImageExt::GetSprite(other), TextLocalExt::Name(other), TextLocalExt::Name(other.Class)});
                view.Name->Breaks = view.Name->Content.find(' ') != std::string::npos; // a long word stays whole
                // The prefab must have children with exactly these names, each with an Image on
                // it.
                for (const auto& [part, sprite] : {std::pair{"Kind", ImageExt::GetSprite(synergy.SynergyType)},
                                                   {"ClassIcon", ImageExt::GetSprite(other.Class)}})
                    view.GetObject().Child(part)->GetComponent<Image>()->Sprite = sprite;
                // Opens the linked ability in the same page, so the player can go on from one to
                // the next.
                SceneComponentsExt::SetOnClick(*view.GetComponent<Button>(),
                                               [this, id = other.Id] { ShowAbiInfo(id); });
            });
    }

    void AbilityViewController::OnGetItClick()
    {
        if (ViewedAbi == EAbility::None)
            return;
        AbilitySlots::Place(*this, InsertIndex, ViewedAbi);
        // Comes after Place, which needs both values. The page closes at once, whether the ability
        // was accepted or not.
        ResetView();
    }

    void AbilityViewController::ResetView()
    {
        ViewedAbi = EAbility::None;
        InsertIndex = -1;
        AbiDetail->SetActive(false);
        AbiList->SetActive(true);
        // The slots may not exist when the page is reset.
        if (AbilityLeftController::I)
            AbilityLeftController::I->HideHighlight();
    }
}
