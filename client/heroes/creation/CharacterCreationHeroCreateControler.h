#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/heroes/creation/CreationBonusButtonControler.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/heroes/NewHero.h"
#include "common/util/EHeroCreatePage.h"
#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    // The hero editor: who he is, his class and his weapon, in three steps of three cards a page. It sends nothing
    // itself: the hero screen gets the finished choice.
    struct CharacterCreationHeroCreateControler : Component
    {
        using CustomHero = NewHero;

        static constexpr EHeroCreatePage LastPage = EHeroCreatePage::ChooseSpaceSuite;
        static constexpr int PageSize = 3;

        CustomHero ChooseHero;
        EHeroCreatePage CurPageGroup = EHeroCreatePage::ChooseHero; // the step
        int Page = 0;                                               // the first item that is seen of it

        std::vector<Link<CreationBonusButtonControler>> BonusButtons;
        Link<Text> RacePageTitle, ClassPageTitle, GenesisPageTitle;
        Link<Image> CreationLine; // fills step by step
        Link<Text> CategoryLabel, HeroesDescription;
        Link<Button> LeftButton, RightButton;
        Link<Button> NextStepButton, PrevStepButton;
        Link<Text> NextStepButtonText, BackButtonText;
        Link<Object> MiddlePanelImage, InfoPanelSmall; // the cards and the line about the choice
        Link<Object> InfoPanelBig;                     // in their place: all about it
        Link<ScrollView> BigDiscriptionScroll;
        Link<Text> BigDiscriptionClassLabel, BigDiscription;
        Link<Object> BigDiscriptionGrid;
        Link<Image> BigDiscriptionImage; // what the grid's pictures are copies of
        Link<Button> CloseButton;        // of the large panel

        FIELDS_AFTER(Component, BonusButtons, RacePageTitle, ClassPageTitle, GenesisPageTitle, CreationLine,
                     CategoryLabel, HeroesDescription, LeftButton, RightButton, NextStepButton, PrevStepButton,
                     NextStepButtonText, BackButtonText, MiddlePanelImage, InfoPanelSmall, InfoPanelBig,
                     BigDiscriptionScroll, BigDiscriptionClassLabel, BigDiscription, BigDiscriptionGrid,
                     BigDiscriptionImage, CloseButton)
        OPERATIONS(&CharacterCreationHeroCreateControler::NextPage, &CharacterCreationHeroCreateControler::NextView,
                   &CharacterCreationHeroCreateControler::OnMoreBackButtonClick)

        void PreCreateNewHero();
        void NextPage(int add);
        void NextView(bool direction); // true is forwards
        void Choose(int state);        // a card of the page
        void CheckNextStep();          // its button needs a choice and, in the end, a name

        void OnMoreButtonClick(const std::string& text, const std::string& textBig,
                               const std::vector<Ref<Sprite>>& sprites);
        void OnMoreBackButtonClick();

        void OnWake() override;
        void OnEnable() override;

    private:
        int CountItems() const;            // of the step
        std::optional<int> Chosen() const; // among them
        void ShowStep();
        void ShowItem(int item, CreationBonusButtonControler& card);
        void ShowChoice();
        void ShowModel() const;
        void ShowMoreOnHero();
        void ShowMoreOnClass();
        std::string Description() const;
        void Redraw() { NextPage(0); }

        PoolInstancer<Ref<Sprite>, Image> bigDiscriptionImages_;
        std::vector<Color> titleColors_; // as the template has them
    };
}
