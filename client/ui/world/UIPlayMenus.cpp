#include "client/ui/world/UIPlayController.h"

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/chat/ChatController.h"
#include "client/core/Dock.h"
#include "client/lobby/rewards/DefeatUIController.h"
#include "client/quests/NotificationPersonController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

// The ways to the chat and to the hero's menu.

namespace Trelvane::Client
{
    // What covers the screen waits for an open chat to slide away.
    void UIPlayController::AfterChat(Action open)
    {
        const auto chat = UIObjects::Loaded<ChatController>();
        if (chat)
            chat->KillTweens();
        if (!chat || !chat->IsActive() || !chat->IsEnabled())
            return open();
        chat->OnCloseButtonClick();
        Delay(1, std::move(open));
    }

    void UIPlayController::OpenChat(void (ChatController::*show)())
    {
        if (!UIObjects::Exists<ChatController>())
            return;
        ShowShops(false); // it would lie over the chat, and so would news
        PutOffNews();
        const auto chat = UIObjects::Chat(MainCanvas->GetObject());
        if (!chat->ChatDOKill())
            DoOpen([chat, show] { (*chat.*show)(); });
    }

    void UIPlayController::OnShowChatClick()
    {
        OpenChat(&ChatController::ShowPublickChats);
    }

    void UIPlayController::OnSwowChatArmor()
    {
        OpenChat(PlayerLinks::IsBattle ? &ChatController::ShowLogs : &ChatController::ShowRatingFullScreen);
    }

    void UIPlayController::ShowInnerUI()
    {
        AfterChat([this] { ShowInnerUIProcedure(); });
    }

    void UIPlayController::ShowInnerUIProcedure()
    {
        if (!PlayerLinks::PlayerOriginal || std::exchange(isMenuOpening_, true))
            return;
        PlayerLinks::PlayerOriginal->SetMovementTarget({}, EMoveState::No);
        Run(ShowPrinter([this] { OpenHeroMenu(); }));
    }

    void UIPlayController::OpenHeroMenu()
    {
        isMenuOpening_ = false;
        if (UIObjects::IsActive<DefeatUIController>()) // he has fallen just now, and has to choose first
            return LeaveBattle();                      // with his view, which the printer has turned
        UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::InnerOutfit, true);
        if (UIObjects::IsActive<NotificationPersonController>()) // he makes room for a page that is open
            UIObjects::NotificationPerson()->MakeRoom();
    }

    // The hero takes out his printer, which flies up into the camera.
    Routine UIPlayController::ShowPrinter(Action onShow)
    {
        constexpr float beside = 0.6f, lookTime = 1.5f, latestRelease = 3;
        const Link<UIPlayController> self = this;
        Fader->SetActive(true);
        Fader->TakesTouches = true; // what he opened now would come in the next screen's place, or lie over it
        Dock::SetDelay(this, lookTime, [this] { Fader->TakesTouches = false; });
        UIController::I->SetStatusFast(ESubScreen::OuterOpeningInner);
        RTSTarget::IsControlBlocked = true;
        Dock::SetDelay(Ownerless, latestRelease, [] { RTSTarget::IsControlBlocked = false; });
        if (const auto& agent = PlayerLinks::PlayerOriginal->Agent)
            agent->IsStopped = true;
        CameraSystem::I->UnsetControl();
        CameraSystem::I->ShowHeroWithPrinter(lookTime);
        if (PrinterInst)
            PrinterInst->Destroy();
        const auto& hero = *PlayerLinks::PlayerTransform;
        PrinterInst = Clone(Printer, {.Parent = UIController::Game3d,
                                      .Position = hero.Position() + hero.Right() * beside,
                                      .Rotation = hero.Rotation()});
        const Link<Object> own = PrinterInst;
        PrinterInst->GetTransform().SetScale(PrinterScale);
        co_await Seconds{0.5f};

        UIImages::CloseAll(true);
        if (!self)
            co_return;
        if (PrinterInst && CameraSystem::MainCamera)
        {
            auto& printer = PrinterInst->GetTransform();
            Tweens::Move(printer, CameraSystem::MainCamera->GetTransform().Position() + Vector3{-1, 1, 0}, 0.5f);
            Tweens::Scale(printer, 2.0f, 1);
            Tweens::Rotate(printer, {-39, 0, 0}, 1);
        }
        co_await Seconds{0.8f};

        RTSTarget::IsControlBlocked = false;
        if (PlayerLinks::PlayerOriginal && PlayerLinks::PlayerOriginal->Agent)
            PlayerLinks::PlayerOriginal->Agent->IsStopped = false;
        if (CameraSystem::I)
            CameraSystem::I->SetControl();
        if (!self || PrinterInst != own) // he had set off for the forge before
            co_return;
        if (PrinterInst)
            PrinterInst->Destroy();
        if (onShow)
            onShow();
    }
}
