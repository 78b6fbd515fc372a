/*
 * Switches the lobby between the start menu, the hero screen, the map of locations, the victory
 * window and the chat. ShowRegistration comes back to the menu, or to the victory window while a
 * WinResult is kept; ShowLobby and ShowLocations move the planet and the pictures away and bring
 * in their own screens. Parts of these changes run after a delay, so isOnMap_ records which of the
 * two was asked for last. Window and chat each take the place of the menu through ShowMenu.
 */
#include "client/lobby/LobbyController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/quests/TaskMapControllerSmall.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/Serialization.h"
#include "common/terra/Location.h"
#include "platform/files/Preferences.h"
#include "platform/scenes/Scenes.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LobbyController)
    RESETS(Player, LobbyController::WinResult)

    namespace
    {
        constexpr float HeroesAway = -2048;
        constexpr float BorderAway = 1024;
        constexpr Vector3 PlanetAway{-16500, -2150, 0}; // close to its ground
        constexpr float PlanetNear = 15;

        // The preference that holds the victory whose window the player has not closed yet.
        std::string WinPath()
        {
            // The player's id is part of the key, so that accounts on one device keep their
            // victories apart.
            return "WinResult" + PlayerModel::Id();
        }

        // Gives a result only if the text can be parsed and its location still exists. Anything
        // else is logged and deleted, or it would fail again at each return to the menu.
        Ref<WinResult> StoredWin()
        {
            const auto path = WinPath();
            if (!Preferences::Has(path))
                return nullptr;
            auto stored = Serialization::FromJson<WinResult>(Preferences::GetText(path));
            if (stored && LocationTypeData::Locations().TryGet(stored->Location))
                return MakeRef<WinResult>(std::move(*stored));
            Log::Error(path + ": " + (stored ? "no location" : stored.Error()));
            Preferences::Delete(path);
            return nullptr;
        }
    }

    void LobbyController::OnWake()
    {
        I = this;
        AudioTheme::Lobby();
        if (auto* loading = Scenes::Find("LoadingCanvas"))
            loading->Destroy();
        // A lobby may have no chat button. Whatever every lobby needs must stand above this
        // return.
        if (!ShowChatButton)
            return;
        ShowChatButton->OnClick.Add([] { AudioCollection::UiClick(); });
        ShowChatButton->OnClick.Add(this, &LobbyController::ShowChat);
    }

    // The window of a victory lies above all screens and leads back here. The next lobby shows it from its beginning.
    void LobbyController::OnDestroy()
    {
        if (UIObjects::HasLobbyWin())
            UIObjects::LobbyWin()->SetActive(false);
    }

    void LobbyController::StopParallax(bool isStopped)
    {
        if (Parallax)
            Parallax->IsStop = isStopped;
    }

    // ---- the account ----

    void LobbyController::ShowRegistration()
    {
        Show(UIObjects::HeroGenerator(), false);
        Tweens::Scale(Planet->GetTransform(), 1, 1);
        Tweens::MoveLocal(Planet->GetTransform(), {}, 1); // it may have been close
        StopParallax(false);
        // A result in memory goes first. The preference is read only for a player, as its key is
        // made from his id.
        if (!WinResult && PlayerModel::IsPlayer)
            WinResult = StoredWin();
        if (WinResult)
            return ShowWin();
        ShowWin(false);
        RegController->FadeShow();
    }

    // Keeps memory and preference in step, so that a victory outlasts a restart until it is
    // closed; null clears both. The test looks at the member because the parameter has been moved
    // from.
    void LobbyController::KeepWin(Ref<Common::WinResult> result)
    {
        WinResult = std::move(result);
        if (WinResult)
            Preferences::SetText(WinPath(), Serialization::ToJsonMin(*WinResult));
        else
            Preferences::Delete(WinPath());
    }

    // Needs a WinResult. The window is filled before the other overload makes it visible.
    void LobbyController::ShowWin()
    {
        UIObjects::LobbyWin()->ShowWin(WinResult);
        ShowWin(true);
        if (Parallax && Parallax->FirstScreenLines)
        {
            Parallax->FirstScreenLines->SetActive(true);
            Parallax->FirstScreenLines->Play();
        }
        AudioCollection::Flash();
    }

    // Window and menu exclude each other: true hides StartMenu and PlanetRoot, false brings them
    // back.
    void LobbyController::ShowWin(bool isShown)
    {
        if (UIObjects::HasLobbyWin())
            UIObjects::LobbyWin()->SetActive(isShown);
        ShowMenu(!isShown);
    }

    void LobbyController::CloseWin()
    {
        // Without this step the next ShowRegistration would open the same window again.
        KeepWin(nullptr);
        ShowWin(false);
    }

    void LobbyController::ShowMenu(bool isShown)
    {
        Show(StartMenu, isShown);
        Show(PlanetRoot, isShown);
    }

    // ---- the heroes ----

    void LobbyController::ShowLobby(float time)
    {
        // Must be reset before ShowLobbyUI, which reads it after its wait.
        isOnMap_ = false;
        UIObjects::GetHeroGenerator(GetObject())->Show();
        RegController->FadeHide();
        Run(ShowLobbyUI(WaitFadingPlanetTime + FadingTime));
        auto& planet = Planet->GetTransform();
        Tweens::Scale(planet, PlanetScaleValue, time);
        Tweens::MoveLocal(planet, {}, time);
        MoveHeroesBack(HeroesAway, HeroMoveTime);
        UIObjects::ShowLocationsMap(CentrRoot, LeftRoot, false, false);
    }

    Routine LobbyController::ShowLobbyUI(float wait)
    {
        Show(StartMenu, false);
        co_await Seconds{wait};
        if (TaskMapControllerSmall::I)
            TaskMapControllerSmall::I->ScrollDown(1, 5, 0);
        if (TopBorder)
            Tweens::Move(*TopBorder, EAxis::Y, BorderAway, BorderMoveTime);
        if (BottomBorder)
            Tweens::Move(*BottomBorder, EAxis::Y, -BorderAway, BorderMoveTime);
        const auto heroes = UIObjects::HeroGenerator();
        // The player may have gone on to the map during the wait. ShowLocations has then hidden
        // the heroes, and their panels must not come in over it.
        if (heroes && heroes->IsActive() && !isOnMap_) // the start button comes before them
            heroes->Show2();
    }

    void LobbyController::MoveHeroesBack(float position, float time)
    {
        // The pictures leave one after the other, a quarter of a second apart: the first at once,
        // the second after 0.25 s, the fourth after 0.75 s.
        for (size_t i = 0; i < HeroesBack.size(); ++i)
            Dock::SetDelay(Ownerless, static_cast<float>(i) * 0.25f,
                           [picture = HeroesBack[i], position, time]
                           {
                               // The timer has no owner and may outlast the lobby. So it captures
                               // the picture instead of this, and tests it only when it fires.
                               if (picture)
                                   Tweens::Move(*picture, EAxis::X, position, time);
                           });
        StopParallax(true);
        AudioCollection::FirstScreenLines();
    }

    // ---- the map of locations ----

    void LobbyController::ShowLocations()
    {
        // Tells a ShowLobbyUI that is still waiting to leave the heroes out.
        isOnMap_ = true;
        if (const auto heroes = UIObjects::HeroGenerator())
            heroes->Hide();
        auto& planet = Planet->GetTransform();
        Tweens::MoveLocal(planet, PlanetAway, 2.5f);
        Tweens::Scale(planet, PlanetNear, 2.5f);
        MoveHeroesBack(HeroesAway, HeroMoveTime);
        Show(StartMenu, false);
        // The planet needs 2.5 s, so the map opens half a second before it arrives; the sound
        // follows at 4 s.
        Delay(2, [this] { UIObjects::ShowLocationsMap(CentrRoot, LeftRoot, true, true); });
        Delay(4, &AudioCollection::UiMetalWindowOpen);
        RegController->FadeHide();
    }

    // ---- the chat ----

    void LobbyController::ShowChat()
    {
        // Must come first, since the next check reads the player's heroes.
        if (!PlayerModel::IsPlayer)
            return LobbyMessages::Tell("NotLoggedIn");
        if (PlayerModel::I->Player->Characters.empty())
            return LobbyMessages::Tell("ChatAfterLanding");
        // If one account opened the chat and another plays now, the old chat goes. It has to be
        // gone at once, because the next test builds a new one only when chat_ is empty.
        if (chat_ && chatOwner_ != PlayerModel::Id()) // its lists and rooms are those of who played before
            chat_->GetObject().DestroyNow();
        if (!chat_)
        {
            chatOwner_ = PlayerModel::Id();
            chat_ = UIObjects::Chat(GetObject());
            // Added only when a chat is made, so reopening it does not pile up handlers. It undoes
            // the two changes at the end of ShowChat.
            chat_->OnChatClose.Add(
                [this]
                {
                    Show(ShowChatButton, true);
                    ShowMenu(true);
                });
        }
        chat_->SetActive(true);
        chat_->ShowChatForLobby();
        Show(ShowChatButton, false);
        ShowMenu(false);
    }

    void LobbyController::DebugFastStart()
    {
        UIController::I->SwitchScreen(EScreen::OuterUI, true, ESubScreen::OuterNormal, true);
    }

    void LobbyController::DebugSetMap(int type)
    {
        // The number is cast unchecked, so it must be a value of ETestLoad. The setting is static
        // and stays after this lobby is gone.
        GlobalMapGenerator2::LoadType = static_cast<GlobalMapGenerator2::ETestLoad>(type);
    }
}
