#pragma once

#include <vector>

#include "base/Ref.h"
#include "client/chat/ChatController.h"
#include "client/lobby/RegistrationController.h"
#include "client/lobby/StartMenuController.h"
#include "client/ui/ParallaxController.h"

namespace Trelvane::Common
{
    struct WinResult;
}

namespace Trelvane::Client
{
    // The screen between the start and the world. Over its planet stands one of three things: the account, the heroes,
    // or the map of locations.
    struct LobbyController : Component
    {
        using Rectangle = Link<Platform::Rectangle>;

        static inline Link<LobbyController> I;
        static inline Ref<Common::WinResult> WinResult; // to be shown

        Link<Object> LeftRoot, CentrRoot; // of the map of locations
        Link<RegistrationController> RegController;
        Link<StartMenuController> StartMenu;
        std::vector<Rectangle> HeroesBack;
        Rectangle Planet;
        Link<Object> PlanetRoot;
        float PlanetScaleValue = 1.2f; // behind the heroes
        float HeroMoveTime = 3;        // seconds, as all times here
        Rectangle TopBorder, BottomBorder;
        float BorderMoveTime = 1.5f;
        float WaitFadingPlanetTime = 1;
        float FadingTime = 1;
        Link<Button> ShowChatButton;
        Link<ParallaxController> Parallax;

        FIELDS_AFTER(Component, LeftRoot, CentrRoot, RegController, StartMenu, HeroesBack, Planet, PlanetRoot,
                     PlanetScaleValue, HeroMoveTime, TopBorder, BottomBorder, BorderMoveTime, WaitFadingPlanetTime,
                     FadingTime, ShowChatButton, Parallax)
        OPERATIONS(&LobbyController::DebugFastStart, &LobbyController::DebugSetMap)

        void ShowRegistration();
        void ShowLobby(float time);
        void ShowLocations();
        static void KeepWin(Ref<Common::WinResult> result); // to be shown, also by a later game; none: it has been
        void ShowWin();
        void CloseWin();
        void ShowChat();
        void DebugFastStart(); // into the world at once
        void DebugSetMap(int type);

        void OnWake() override;
        void OnDestroy() override;

    private:
        void ShowWin(bool isShown);
        void ShowMenu(bool isShown);
        void MoveHeroesBack(float position, float time);
        void StopParallax(bool isStopped);
        Routine ShowLobbyUI(float wait);

        Link<ChatController> chat_;
        std::string chatOwner_; // the player whose it is
        bool isOnMap_ = false;  // where he chooses a location
    };
}
