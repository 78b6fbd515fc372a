#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/Ref.h"
#include "client/ui/ShieldController.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Common
{
    enum class ELocation : int;
    enum class EScreen : int;
    enum class ESubScreen : int;
    enum class ETask : int;

    struct SocialInvite;
}

namespace Trelvane::Client
{
    // Shows one screen at a time: loads the next one in the background, lets the shield or the loading view cover the
    // change, and turns the 3D world on and off by the page. Everybody who cares hears of every page.
    struct UIController : Component
    {
        static constexpr float SettleSeconds = 2;

        static inline Link<UIController> I;
        static inline Link<Object> Game3d; // the root of the 3D world

        Link<Object> DeepCanvas;    // behind all screens but the world's
        Link<Canvas> SelfCanvas;    // the loading view and the shield: above while a screen comes
        std::string UIPath = "UI/"; // where the templates of the screens are
        Link<Object> PreloaderBackLayer;
        Link<Object> PreloaderMiddleLayer;
        Link<Object> PreloaderFrontLayer;
        Link<Image> ArmorBWImage;
        Link<Image> ArmorImage; // fills with the progress
        Link<Object> ShieldRoot;
        Link<ShieldController> Shield;
        Link<Image> BackScreenShot;       // the world, while it is off
        Link<Image> LoadinBackScreenShot; // the same on the loading view

        Event<float> OnLoadProgress; // 0 to 1
        Event<> OnLoadDone;          // the template is there
        Event<> OnLoadDoneLate;      // a second later
        float LastScreenChange = 0;  // seconds since the start

        FIELDS_AFTER(Component, DeepCanvas, SelfCanvas, UIPath, PreloaderBackLayer, PreloaderMiddleLayer,
                     PreloaderFrontLayer, ArmorBWImage, ArmorImage, ShieldRoot, Shield, BackScreenShot,
                     LoadinBackScreenShot)

        EScreen ActiveUI() const { return screen_; }
        EScreen LastScreen() const { return lastScreen_; }
        ESubScreen SubScreen() const { return Latest(true); }
        ESubScreen PageBelowHints() const { return Latest(false); } // and below banners and chests
        bool IsNormalGame() const;
        bool NeedShowCurrencies() const;
        bool IsSettled() const; // the screen is there, with all that moves in with it
        static bool IsInGame() { return Game3d && Game3d->IsActiveSelf(); } // the 3D world is shown
        static Until WaitInGame() { return {&UIController::IsInGame}; }

        void SwitchScreen(EScreen screen, bool showProgress, ESubScreen page, bool useShieldEffect);
        void GoToLobby(ESubScreen page, float delay);
        void GoToNewLocation(ELocation location, ETask task);
        void GoToNewLocation(const SocialInvite& invite);
        void HideCurrentAndPlayOpenShield(std::function<void()> onFinished);
        void ForceActivateUI(); // after a prize was taken on the closed shield

        // Where he is. The fast ones change nothing but what is known here; the server does not hear of them.
        void SetStatus(ESubScreen page);
        void SetStatus(EScreen screen, ESubScreen page);
        void SetStatusPrev() { SetStatus(lastPage_); }
        void SetPrevStatus() { SetStatusPrev(); }
        void SetStatusFast(ESubScreen page);
        void SetStatusFastAndSend(ESubScreen page); // everybody here hears of it
        void UnsetStatusFast();                     // only back to the plain world

        // What lies over that for a while: until its owner leaves or is gone, or another page comes.
        void LieOver(Component& owner, ESubScreen page);
        void Leave(const Component& owner);

        void EnableGame3d();
        void DisableGame3d();
        void DisableGame3dAndShowScreen(); // a picture of it stays
        Ref<Sprite> CaptureScreenShoot() const;
        void CloseGame3d(bool endOfGame);

        void LockInput(float time); // 0: until it is unlocked
        void UnLockInput();

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        void ShowProgress();
        void BeginLoad();
        void OpenWorld();
        void OpenCraft(EScreen before);
        void TakeLoaded();
        void Complete();
        void Replace();
        void OnUILoadFinished();
        Routine FinishInnerUI();
        void OnRotatedAnimationFinished();
        void CraftUILoad();
        bool IsPrizeAwaits() const;
        void StartShieldAnimation();
        void OnShieldCloseFinishedAction();
        void OnShieldOpened();
        ESubScreen Latest(bool withHints) const;
        void Tell(ESubScreen before);
        void SetBackdropOrder(int order);

        EScreen screen_{};
        EScreen lastScreen_{};
        ESubScreen page_{};
        ESubScreen lastPage_{};
        std::vector<std::pair<Link<Component>, ESubScreen>> over_; // the page, the latest last
        Link<Object> current_;
        Link<Object> loaded_; // not shown yet
        std::optional<TemplateLoading> loading_;
        bool isDone_ = false;
        float shownSince_ = -SettleSeconds; // in real time
        bool useShield_ = true;
        bool isMelt_ = false; // the new screen fades in
    };
}
