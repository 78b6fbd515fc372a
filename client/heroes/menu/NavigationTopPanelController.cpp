/*
 * Drives the bar over the hero menu and the craft screens. Init picks the groups, titles and
 * experience bar that belong to a view, and OnFrame then copies the player's purse, ratings and
 * experience into the texts. ViewType decides how far OnFrame goes: Melt stops after gold and
 * crystals, Craft after life and its own bar, and the menu runs to the end. The timed SlideAway
 * and the manual SwitchPanel both move the bar through ShowHidePanel, which keeps slide_ and
 * isAway_ in step.
 */
#include "client/heroes/menu/NavigationTopPanelController.h"

#include <string>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/craft/session/CraftController.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "platform/input/Input.h"
#include "platform/interface/Placement.h"
#include "platform/interface/Rectangle.h"
#include "platform/scenes/Templates.h"
#include "platform/time/Clock.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(NavigationTopPanelController)

    namespace
    {
        constexpr float SecondsShown = 8, SlideSeconds = 1;
        constexpr float PointerRest = 0.5F;
        constexpr float BarPace = 4; // of the way to its value in a second
    }

    void NavigationTopPanelController::OnWake()
    {
        I = this;
        ButtonGame->SetActive(false);
        // The first look comes after 7.5 seconds and can only record the pointer, since pointer_
        // is still empty. The second, half a second later, is the earliest that can hide the
        // strip, which makes up the 8 seconds.
        Dock::SetDelay(this, SecondsShown - PointerRest, [this] { SlideAway(); });
    }

    // Not from under a pointer that lies on it, or may be on its way there.
    void NavigationTopPanelController::SlideAway()
    {
        if (GetComponent<Rectangle>()->Position().Y != 0)
            return; // by hand, or with its screen
        const auto pointer = Input::PointerPosition();
        // The exchange stores the new position and compares it with the last one, so the strip
        // goes only when the pointer has the same place in two looks and lies off the bar.
        // Otherwise the next look is half a second away.
        if (std::exchange(pointer_, pointer) == pointer && !GetComponent<Rectangle>()->Contains(pointer))
            return ShowHidePanel(false);
        Dock::SetDelay(this, PointerRest, [this] { SlideAway(); });
    }

    void NavigationTopPanelController::Init(NavigationE type)
    {
        Placement::Of(EAnchor::TopEdge, {}, {}, {0, Height}).ApplyTo(*GetComponent<Rectangle>());
        isAway_ = false;
        ViewType = type;
        const bool isMenu = type == NavigationE::InnerUi, isCraft = type == NavigationE::Craft;
        for (const auto& part : {CategoryBuutons, ToLobbyButton, CommonInfo})
            part->SetActive(isMenu);
        ToBackButton->SetActive(isCraft);
        CraftInfo->SetActive(isCraft);
        CommonTitle->SetActive(!isCraft);
        for (const auto& part : {HeroExpIcon, HeroExpBar})
            part->SetActive(isMenu);
        // Melt is neither menu nor craft: it gets the common title and the craft's experience
        // parts, but none of the other groups.
        for (const auto& part : {CraftExpIcon, CraftExpBar})
            part->SetActive(!isMenu);
        // Reads ViewType, so it has to come after the assignment above.
        SwitchInfoPanel(InfoType);
        EnableExpBar = true;
        ShowLocks();
        CloseButton->SetActive(CanClose());
    }

    // Without a life there is no way into the world.
    bool NavigationTopPanelController::CanClose() const
    {
        return CraftController::I || PlayerModel::I->Player->Currencies.IsHasLife();
    }

    void NavigationTopPanelController::SwitchInfoPanel(NavigationInfoPanel info)
    {
        InfoType = info;
        CraftTitleSmall->SetActive(ViewType == NavigationE::Craft && info == NavigationInfoPanel::Small);
        CraftTitleLarge->SetActive(ViewType == NavigationE::Craft && info == NavigationInfoPanel::Large);
    }

    void NavigationTopPanelController::ShowLocks()
    {
        const auto step = PlayerModel::TutorialStep();
        ButtonCraft->SetInteractable(TutorialOptoinsExt::IsShowInnerCraft(step));
        ButtonWorld->SetInteractable(TutorialOptoinsExt::IsShowInnerWorld(step) &&
                                     Templates::Exists(std::string(UIObjects::InnerUIPath) + "CenterMap"));
    }

    void NavigationTopPanelController::SwitchPanel()
    {
        constexpr float Hidden = 10;
        // Y runs from 0 when shown to 55 when away, so a tap in mid-slide goes by the place
        // reached: at 30 the bar comes back, at 5 it leaves.
        ShowHidePanel(GetComponent<Rectangle>()->Position().Y > Hidden);
    }

    void NavigationTopPanelController::ShowHidePanel(bool show)
    {
        // The old slide has to end first, or two tweens would pull Y in different directions.
        slide_.Kill();
        slide_ = Tweens::Move(*GetComponent<Rectangle>(), EAxis::Y, show ? 0 : StripHeight, SlideSeconds);
        isAway_ = false;
        ButtonGame->SetActive(false);
        // ButtonGame waits for the end of the slide: OnFrame shows it only once isAway_ is set.
        if (!show)
            slide_.OnDone(this, [this] { isAway_ = true; });
    }

    void NavigationTopPanelController::Call(std::function<void()> action)
    {
        // A handler that no screen has set is empty, and calling an empty std::function throws.
        if (action)
            action();
    }

    void NavigationTopPanelController::OnCloseButtonClick()
    {
        // Asked again at the tap, because the button shows the state of the last refresh and the
        // life may be gone since.
        if (CanClose())
            Call(OnClose);
    }

    void NavigationTopPanelController::OnFrame()
    {
        if (!PlayerModel::I || !PlayerModel::I->Player)
            return;
        const auto& player = *PlayerModel::I->Player;
        GoldText->Content = player.Currencies.Gold == 0 ? "" : std::to_string(player.Currencies.Gold);
        GoldText->GetObject().Parent()->SetActive(player.Currencies.Gold != 0); // with its coin
        DiamonText->Content = std::to_string(player.Currencies.Crystals);
        if (ViewType == NavigationE::Melt || !PlayerModel::I->Character)
            return;

        LifeText->Content = std::to_string(player.Currencies.Keys());
        Health->Content = player.Currencies.LifeString();
        if (ViewType == NavigationE::Craft)
        {
            if (EnableExpBar)
                FillCraftBar();
            return;
        }
        CPText->Content = std::to_string(PlayerModel::I->Character->GetBaseCP());
        MainText->Content = std::to_string(player.Rating.Main.Value);
        SaveText->Content = std::to_string(player.Rating.Save.Value);
        ExploreText->Content = std::to_string(player.Rating.Explore.Value);
        ShowExperience(*HeroExpBar);
        const bool canClose = CanClose(); // a life comes with time, or is bought here
        CloseButton->SetActive(canClose);
        ButtonGame->SetActive(canClose && isAway_);
    }

    void NavigationTopPanelController::FillCraftBar()
    {
        ShowExperience(*CraftExpBar);
    }

    void NavigationTopPanelController::ShowExperience(Image& bar)
    {
        const auto& hero = *PlayerModel::I->Character;
        // The floor of 1 keeps a level without a next threshold from dividing by zero.
        const float share =
            static_cast<float>(hero.Experience) / static_cast<float>(std::max(hero.NextLevelExperience(), 1));
        // Each call covers part of the remaining gap: at 60 frames a second about 0.067 of it, so
        // a bar at 0 bound for 0.5 first moves to about 0.033. The cap of 1 stops a frame longer
        // than a quarter of a second from overshooting.
        bar.FillAmount =
            std::lerp(bar.FillAmount, std::clamp(share, 0.0f, 1.0f), std::min(BarPace * Clock::FrameSeconds(), 1.0f));
        LevelText->Content = std::to_string(hero.Level);
    }
}
