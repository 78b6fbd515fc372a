#pragma once

#include <functional>

#include "base/Event.h"
#include "client/ui/AudioEvent.h"
#include "client/ui/ShieldProgressController.h"
#include "platform/interface/FramePlayer.h"
#include "platform/interface/Rectangle.h"
#include "platform/objects/Component.h"
#include "platform/time/Ease.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // The doors that close over one screen and open on the next: two handles that meet in the middle, a plate behind
    // them, a bar above and one below.
    struct ShieldController : Component
    {
        using Rectangle = Link<Platform::Rectangle>;

        Link<ShieldProgressController> ShieldProgress; // seen while the doors are closed
        Link<AudioEvent> Sound;
        Link<FramePlayer> ExplosionAnimator, LaserAnimator; // when the doors have met

        // Seconds.
        float MovedBackTime = 1;
        float HandleTime = 2;
        float HeaderFooterTime = 1;
        float HeaderFooterWaitTime = 0.5f;
        float ScaleTime = 1;
        float ScaleWaitTime = 1;
        float ClosedWaitStateTime = 2;
        float RotatedScaleTime = 1, RotatedRotateTime = 1, RotatedMoveTime = 1;

        float ScaleFactor = 0.7f; // of the closed shield
        float HFStartPos = 1000;  // of the bars when they are out of view
        EEase MovedBackEase = EEase::OutQuad, HandleEase = EEase::OutQuad;
        EEase RootScaleEase = EEase::OutQuad, HeaderFooterEase = EEase::OutQuad;

        Rectangle Root;
        Rectangle BackMask, MovedBack, LeftHandle, RightHandle, Header, Footer;
        Rectangle MaskLeftAnchor, MaskRightAnchor, LeftHeaderFooterAnchor, RightHeaderFooterAnchor;
        Rectangle HeaderMask, FooterMask;
        Rectangle LeftBeyond, RightBeyond; // what the closed doors lack up to the edges; no part of the emblem
        Link<Object> Field;                // the screen that the doors reveal
        Link<Object> AnimBackGround;

        Event<> OnOpenFinishedAction;
        Event<> OnStartOpenFinishedAction;
        std::function<void()> OnCloseFinishedAction;
        std::function<void()> OnRotatedAnimationFinished;  // the emblem has grown to the whole shield
        std::function<void()> OnOpenHideAnimationFinished; // it has slid out of view

        FIELDS_AFTER(Component, ShieldProgress, Sound, ExplosionAnimator, LaserAnimator, MovedBackTime, HandleTime,
                     HeaderFooterTime, HeaderFooterWaitTime, ScaleTime, ScaleWaitTime, ClosedWaitStateTime,
                     RotatedScaleTime, RotatedRotateTime, RotatedMoveTime, ScaleFactor, HFStartPos, MovedBackEase,
                     HandleEase, RootScaleEase, HeaderFooterEase, Root, BackMask, MovedBack, LeftHandle, RightHandle,
                     Header, Footer, MaskLeftAnchor, MaskRightAnchor, LeftHeaderFooterAnchor, RightHeaderFooterAnchor,
                     HeaderMask, FooterMask, LeftBeyond, RightBeyond, AnimBackGround)
        OPERATIONS(&ShieldController::OnClickForceCloseShield)

        void ResetState();              // open, in full size
        void ResetStateToRotatedView(); // a small emblem on the loading view
        void StartCloseAnimation();     // and opens by itself
        void StartOpenAnimation();
        void OnClickForceCloseShield() // while the doors are closed
        {
            if (opening_.IsRunning())
                StartOpenAnimation();
        }
        void StartRotatedAnimation(bool fullHide); // from the emblem to the whole shield; then out of the way
        void StartOpenHideAnimation();
        static bool GetAnimBackAllow();

        void OnFrame() override;

    private:
        void SetHandles(float distance);
        Tween MoveHandles(float distance, float seconds, EEase ease = EEase::OutQuad); // the right one's
        void ShowBars(bool isShown);
        void MoveBars(float x, float seconds, float delay, EEase ease, std::function<void()> onDone = nullptr);
        void OnOpened();
        void FitMasks();

        bool isAnimated_ = false;
        RoutineLink opening_;
    };
}
