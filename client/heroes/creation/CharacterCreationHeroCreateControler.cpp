/*
 * Leads the player through three steps, hero, class and starting weapon, and gathers the answers
 * in ChooseHero until the screen takes it. ShowStep sets up a step, NextPage fills its cards,
 * ShowChoice marks the chosen card and writes its text, and CheckNextStep decides whether one may
 * go on. The chosen index is not stored: Chosen finds it anew from ChooseHero each time.
 * PreCreateNewHero has to run first, because ShowStep uses the title colours saved there.
 */
#include "client/heroes/creation/CharacterCreationHeroCreateControler.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/ModelChanger.h"
#include "client/lobby/PlayButtonController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CharacterCreationHeroCreateControler)

    using Editor = CharacterCreationHeroCreateControler;

    namespace
    {
        constexpr Color GrayColor{0.625f, 0.625f, 0.625f, 1};
        constexpr Color HintColor{0.11f, 0.85f, 0.16f, 1};
        // Indexed by the step: the line fills to 0.35 once a hero is chosen, to 0.7 with the class
        // and to 1 with the weapon.
        constexpr float LineAfterStep[] = {0.35f, 0.7f, 1};
        constexpr CreateHeroStageE StageOfStep[] = {CreateHeroStageE::ChooseRace, CreateHeroStageE::ChooseClass,
                                                    CreateHeroStageE::FinishCreate};

        constexpr std::pair<EStartHeroBonus, EHeroClass> RecomendedToWeapon[] = {
            {EStartHeroBonus::MeleeWeapon, EHeroClass::Warrior}, {EStartHeroBonus::MeleeWeapon, EHeroClass::Duelist},
            {EStartHeroBonus::MagicWeapon, EHeroClass::Warlok},  {EStartHeroBonus::MagicWeapon, EHeroClass::Alchemist},
            {EStartHeroBonus::RangedWeapon, EHeroClass::Master}, {EStartHeroBonus::RangedWeapon, EHeroClass::Guard}};

        // Adds one for each time the hero's own bonuses name this weapon, and one if the table
        // above pairs it with his class. A Warrior whose hero type lists MeleeWeapon once gets 2
        // for it, and 0 for a MagicWeapon that the type does not list.
        int CountReasons(const NewHero& hero, EStartHeroBonus bonus)
        {
            return static_cast<int>(std::ranges::count(HeroTypeData::GetHeroType(hero.Hero).Bonuses, bonus) +
                                    std::ranges::count(RecomendedToWeapon, std::pair{bonus, hero.HeroClass}));
        }

        // The key may be a pointer to a member, which lets a hero be found among whole HeroType
        // records. A value that is not in the list gives nullopt, and that is how a step without a
        // choice is told apart.
        template <class List, class Value, class Key = std::identity>
        std::optional<int> IndexOf(const List& list, Value value, Key key = {})
        {
            const auto found = std::ranges::find(list, value, key);
            return found == list.end() ? std::nullopt : std::optional(static_cast<int>(found - list.begin()));
        }

        CharacterCreationController& Screen()
        {
            return *CharacterCreationController::I;
        }
    }

    void Editor::OnWake()
    {
        // The position is captured by value and means a place on the page, not an item; Choose
        // adds Page to it. The cards are reused by all steps, so hooking them up once is enough.
        for (size_t i = 0; i < BonusButtons.size(); ++i)
            BonusButtons[i]->SelectButton->OnClick.Add(this, [this, i] { Choose(static_cast<int>(i)); });
    }

    void Editor::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateUnlocks, &Editor::Redraw);
        Listen(PlayerModel::I->OnUpdatePlayerFeatures, &Editor::Redraw);
    }

    // ---- the steps ----

    void Editor::PreCreateNewHero()
    {
        // Saved the first time only: ShowStep paints later titles grey, and a second reading would
        // take that grey for the template's colour.
        if (titleColors_.empty())
            titleColors_ = {RacePageTitle->Color, ClassPageTitle->Color, GenesisPageTitle->Color};
        ChooseHero = {};
        CurPageGroup = EHeroCreatePage::ChooseHero;
        // A fill still running from an earlier visit would overwrite the 0 set next, so it is
        // stopped first.
        Tweens::Kill(*CreationLine);
        CreationLine->FillAmount = 0;
        ShowStep();
    }

    void Editor::NextView(bool direction)
    {
        // Forwards from the last step hands over the choice and backwards from the first one
        // cancels. Both return before the step changes, so adding or taking 1 below cannot leave
        // the range.
        if (direction && CurPageGroup == LastPage)
            return Screen().CreateHero(ChooseHero);
        if (!direction && CurPageGroup == EHeroCreatePage::ChooseHero)
            return Screen().CancelCreateHero();
        CurPageGroup = static_cast<EHeroCreatePage>(ToNumber(CurPageGroup) + (direction ? 1 : -1));
        ShowStep();
    }

    void Editor::ShowStep()
    {
        // The step's number is an index into StageOfStep and the title colours, so the steps must
        // be numbered from 0 to 2.
        const auto step = static_cast<size_t>(CurPageGroup);
        BackButtonText->Content = step == 0 ? TextResource::CANCEL : TextResource::BACK;
        NextStepButtonText->Content = CurPageGroup == LastPage ? TextResource::SAVE : TextResource::NEXT;
        Screen().PlayButton->SetState(StageOfStep[step]);
        size_t number = 0;
        for (const auto& title : {RacePageTitle, ClassPageTitle, GenesisPageTitle})
        {
            title->Color = number <= step ? titleColors_[number] : GrayColor;
            ++number;
        }
        // Opens the page that holds an earlier choice: item 7 gives 7 / 3 * 3 = 6, the start of
        // the third page. Without a choice it is the first page.
        Page = Chosen().value_or(0) / PageSize * PageSize;
        // A large panel left open would keep the next button disabled, so it is closed before the
        // cards are drawn.
        OnMoreBackButtonClick();
        Redraw();
    }

    void Editor::CheckNextStep()
    {
        // An open large panel blocks the step even when all is chosen, so whoever opens or closes
        // it must do that first and call this afterwards.
        const bool isReady = Chosen() && (CurPageGroup != LastPage || Screen().IsNewNameOk());
        NextStepButton->SetInteractable(isReady && !InfoPanelBig->IsActiveSelf());
    }

    // ---- the cards ----

    int Editor::CountItems() const
    {
        return static_cast<int>(CurPageGroup == EHeroCreatePage::ChooseHero    ? HeroTypeData::Heroes().size()
                                : CurPageGroup == EHeroCreatePage::ChooseClass ? NewHero::IntrClass().size()
                                                                               : NewHero::IntrGenesis().size());
    }

    std::optional<int> Editor::Chosen() const
    {
        // The index is compared with positions on the cards, so each step must use the same list
        // here as in CountItems, ShowItem and Choose.
        switch (CurPageGroup)
        {
        case EHeroCreatePage::ChooseHero: return IndexOf(HeroTypeData::Heroes(), ChooseHero.Hero, &HeroType::Hero);
        case EHeroCreatePage::ChooseClass: return IndexOf(NewHero::IntrClass(), ChooseHero.HeroClass);
        default: return IndexOf(NewHero::IntrGenesis(), ChooseHero.Bonus);
        }
    }

    void Editor::NextPage(int add)
    {
        const int count = CountItems();
        // The upper limit is the start of the last page: 7 items give 6 / 3 * 3 = 6, and 6 items
        // give 5 / 3 * 3 = 3. An empty list gives 0. Adding 0 just redraws the page.
        Page = std::clamp(Page + add * PageSize, 0, (count - 1) / PageSize * PageSize);
        int item = Page;
        for (const auto& card : BonusButtons)
        {
            card->PreShow();
            card->SetActive(item < count);
            if (item < count)
                ShowItem(item++, *card);
        }
        Show(LeftButton, Page > 0);
        Show(RightButton, Page + PageSize < count);
        ShowChoice();
    }

    void Editor::ShowItem(int item, CreationBonusButtonControler& card)
    {
        const auto index = static_cast<size_t>(item);
        if (CurPageGroup == EHeroCreatePage::ChooseHero)
        {
            const auto& type = HeroTypeData::Heroes()[index];
            card.Show(type);
            // Each card writes this label in turn, so the last one shown on the page decides which
            // race it names.
            CategoryLabel->Content = TextLocalExt::Name(type.Race);
        }
        else if (CurPageGroup == EHeroCreatePage::ChooseClass)
        {
            const auto heroClass = NewHero::IntrClass()[index];
            card.Show(heroClass, HeroTypeData::GetHeroType(ChooseHero.Hero).Class == heroClass);
            CategoryLabel->Content =
                TextLocalExt::Name(CharacteristicType::CharacteristicLines()[index / PageSize].Type);
        }
        else
        {
            const auto bonus = NewHero::IntrGenesis()[index];
            card.Show(bonus, CountReasons(ChooseHero, bonus));
            CategoryLabel->Content = TextResource::Weapon;
        }
    }

    void Editor::Choose(int state)
    {
        const auto index = static_cast<size_t>(Page + state);
        // Asked before the new choice is written below, so the line grows with the first choice of
        // a step and not when the player changes his mind.
        if (!Chosen())
            Tweens::Fill(*CreationLine, LineAfterStep[ToNumber(CurPageGroup)], 0.5f);
        switch (CurPageGroup)
        {
        case EHeroCreatePage::ChooseHero:
            ChooseHero.Hero = HeroTypeData::Heroes()[index].Hero;
            ShowModel();
            break;
        case EHeroCreatePage::ChooseClass: ChooseHero.HeroClass = NewHero::IntrClass()[index]; break;
        default: ChooseHero.Bonus = NewHero::IntrGenesis()[index];
        }
        ShowChoice();
    }

    void Editor::ShowModel() const
    {
        const auto race = HeroTypeData::GetHeroType(ChooseHero.Hero).Race;
        Screen().CreateHeroBoard("", ChooseHero.Hero, race, 0);
        Screen().ShowModel(true);
        // The model changer may be absent; the hero board above is filled either way.
        if (ModelChanger::I)
            ModelChanger::I->ChangeModel(race, EArmorType::Light, ChooseHero.Hero);
    }

    void Editor::ShowChoice()
    {
        const auto chosen = Chosen();
        int item = Page;
        for (const auto& card : BonusButtons)
        {
            // An empty choice equals no number, so no card is marked. The count goes on over
            // hidden cards too, but a chosen item is always within the list and cannot fall on
            // one.
            const bool isChosen = chosen == item++;
            card->Select(isChosen);
            if (isChosen && CurPageGroup == EHeroCreatePage::ChooseHero)
                card->Showhelp([this] { ShowMoreOnHero(); });
            else if (isChosen && CurPageGroup == EHeroCreatePage::ChooseClass)
                card->Showhelp([this] { ShowMoreOnClass(); });
        }
        // Until something is chosen, the line holds the step's own hint in green. Description must
        // not be asked then, as it reads the choice from ChooseHero.
        HeroesDescription->Content = chosen ? Description() : TextLocalExt::LoadInfo(CurPageGroup).ToString();
        HeroesDescription->Color = chosen ? Color::White : HintColor;
        CheckNextStep();
    }

    std::string Editor::Description() const
    {
        switch (CurPageGroup)
        {
        case EHeroCreatePage::ChooseHero: return TextLocalExt::LoadInfoHero(ChooseHero.Hero).About;
        case EHeroCreatePage::ChooseClass: return TextLocalExt::LoadInfo(ChooseHero.HeroClass).About;
        default: return TextLocalExt::LoadInfo(ChooseHero.Bonus).Description;
        }
    }

    // ---- the large panel ----

    void Editor::ShowMoreOnHero()
    {
        const auto hero = ChooseHero.Hero;
        // A hero without a story of his own leaves the first part blank, but the part about his
        // race still follows.
        const auto story = fmt::format("{0}\n\n<color=#ffa500ff><size=60>{1}</size></color>\n{2}",
                                       TextLocalExt::LoadInfoHeroDisc(hero).value_or(""), TextResource::Race,
                                       TextLocalExt::LoadInfo(HeroTypeData::GetHeroType(hero).Race).ToString());
        OnMoreButtonClick(TextLocalExt::LoadInfoHero(hero).GetDescription(), story, {});
    }

    void Editor::ShowMoreOnClass()
    {
        std::vector<Ref<Sprite>> abilities;
        for (const auto& ability : PlayerClassCollection::GetData(ChooseHero.HeroClass).Abilities)
            abilities.push_back(ImageExt::GetSprite(ability));
        OnMoreButtonClick(TextLocalExt::LoadInfo(ChooseHero.HeroClass).GetDescription(), "", abilities);
    }

    void Editor::OnMoreButtonClick(const std::string& text, const std::string& textBig,
                                   const std::vector<Ref<Sprite>>& sprites)
    {
        Show(MiddlePanelImage, false);
        Show(InfoPanelSmall, false);
        Show(InfoPanelBig, true);
        BigDiscriptionClassLabel->Content = text;
        BigDiscription->Content = textBig;
        // A hero brings a story and no pictures, a class brings pictures and no story; the half
        // that is empty is hidden.
        Show(BigDiscription, !textBig.empty());
        Show(BigDiscriptionGrid, !sprites.empty());
        bigDiscriptionImages_.ShowAll(sprites, *BigDiscriptionImage, *BigDiscriptionGrid,
                                      [](const auto& sprite, Image& image) { image.Sprite = sprite; });
        // All texts share this scroll, so its position is set anew for each and not left where the
        // last reader stopped.
        BigDiscriptionScroll->SetVerticalPosition(1);
        // Stepping back is blocked too, until OnMoreBackButtonClick closes the panel.
        PrevStepButton->SetInteractable(false);
        CheckNextStep();
    }

    void Editor::OnMoreBackButtonClick()
    {
        Show(MiddlePanelImage, true);
        Show(InfoPanelSmall, true);
        Show(InfoPanelBig, false);
        PrevStepButton->SetInteractable(true);
        CheckNextStep();
    }
}
