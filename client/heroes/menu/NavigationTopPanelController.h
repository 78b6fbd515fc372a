#pragma once

#include <functional>
#include <optional>

#include "base/Enum.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    ENUM(NavigationE, int, InnerUi, Craft, Melt)
    ENUM(NavigationInfoPanel, int, Small, Large)

    // The bar above the hero menu and the craft screens. Its lower row, with the buttons and the purse, is always
    // there; the strip above it slides out of sight.
    struct NavigationTopPanelController : Component
    {
        static constexpr float Height = 140, StripHeight = 55;

        static inline Link<NavigationTopPanelController> I;

        NavigationE ViewType = NavigationE::InnerUi;
        NavigationInfoPanel InfoType = NavigationInfoPanel::Large;
        Required<Object> CategoryBuutons, ToLobbyButton, ToBackButton, CloseButton;
        Required<Object> CraftTitleLarge, CraftTitleSmall, CommonTitle, CommonInfo, CraftInfo;
        Required<Text> HeroTitleText;
        Required<Text> GoldPotracheno, GoldRaznica, RecieptName, Health; // the craft screens write these
        Required<Object> RecieptSteps;                                   // a child for each of three stages
        Required<Image> SvitokIm;
        Ref<Sprite> svitokQuest, svitokPuzzle;
        bool EnableExpBar = true;
        Required<Text> LevelText;
        Required<Image> CraftExpIcon, CraftExpBar, HeroExpIcon, HeroExpBar;
        Required<Text> CPText, DiamonText, GoldText, LifeText, MainText, SaveText, ExploreText;
        Required<Button> ButtonCraft, ButtonWorld, ButtonGame;

        std::function<void()> OnClose, OnLobby, OnBack, OnLogo;
        std::function<void()> OnQ; // asks the advisor
        std::function<void()> OnI; // opens the map of tasks

        FIELDS_AFTER(Component, InfoType, CategoryBuutons, ToLobbyButton, ToBackButton, CloseButton, CraftTitleLarge,
                     CraftTitleSmall, CommonTitle, CommonInfo, CraftInfo, HeroTitleText, GoldPotracheno, GoldRaznica,
                     RecieptName, Health, RecieptSteps, SvitokIm, svitokQuest, svitokPuzzle, LevelText, CraftExpIcon,
                     CraftExpBar, HeroExpIcon, HeroExpBar, CPText, DiamonText, GoldText, LifeText, MainText, SaveText,
                     ExploreText, ButtonCraft, ButtonWorld, ButtonGame)
        OPERATIONS(&NavigationTopPanelController::OnBackButtonClick, &NavigationTopPanelController::OnLobbyButtonClick,
                   &NavigationTopPanelController::OnCloseButtonClick, &NavigationTopPanelController::OnLogoButtonClick,
                   &NavigationTopPanelController::OnQButtonClick, &NavigationTopPanelController::OnIButtonClick,
                   &NavigationTopPanelController::SwitchPanel)

        void Init(NavigationE type); // across the top of its parent
        void SwitchInfoPanel(NavigationInfoPanel info);
        void ShowLocks();
        void ShowHidePanel(bool show);
        void SwitchPanel();
        void FillCraftBar();

        bool CanClose() const;

        void OnBackButtonClick() { Call(OnBack); }
        void OnLobbyButtonClick() { Call(OnLobby); }
        void OnCloseButtonClick();
        void OnLogoButtonClick() { Call(OnLogo); }
        void OnQButtonClick() { Call(OnI); }
        void OnIButtonClick() { Call(OnQ); }

        void OnWake() override;
        void OnFrame() override;

    private:
        static void Call(std::function<void()> action); // a copy: it may replace itself
        void ShowExperience(Image& bar);
        void SlideAway();

        Tween slide_;
        bool isAway_ = false;
        std::optional<Vector2> pointer_; // where it was seen last
    };
}
