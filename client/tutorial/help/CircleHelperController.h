#pragma once

#include <functional>

#include "client/tutorial/help/HelpOverlay.h"
#include "client/tutorial/help/HintShade.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A pulsing ring over the control that is to be tapped, or a frame where that is larger, with a shade over all
    // others. A tap into the ring or on the control presses the control, once, and ends it. There may be several. One
    // that leaves the rest of the screen free takes no tap beside its control.
    struct CircleHelperController : HelpOverlay
    {
        using Action = std::function<void()>;

        Action OnClose;

        Required<Image> Back; // takes the taps that miss
        Required<HintShade> Shade;
        Required<Transform> Circle;
        Required<Image> Line;     // of the ring or frame
        Required<Image> Catcher;  // takes the taps that press the control, which gets none itself
        Required<Image> Ukazatel; // shrinks onto the ring after a miss

        Ref<Sprite> Round, Angular; // what the line looks like

        FIELDS_AFTER(Component, Back, Shade, Circle, Line, Catcher, Ukazatel, Round, Angular)
        OPERATIONS(&CircleHelperController::Close, &CircleHelperController::SetNotBlocking)

        void Show(Object& target, Action onClose = nullptr);
        void Show(const Component& target, Action onClose = nullptr) { Show(target.GetObject(), std::move(onClose)); }
        void ShowWhenOpened(float delayAfterSeconds, Object& target, Action onClose = nullptr);
        void ClickShow(Object& target) { Show(target); }
        void SetNotBlocking(bool notBlocking); // the rest of the screen can be used
        bool IsBlocking() const override { return !_notBlocking; }
        void PutOff() override;
        void Close();
        void SetPos();
        void ShowUkazatel();

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;
        void OnLateFrame() override;

    private:
        enum class EState
        {
            Awaited, // its control has yet to open
            New,     // the tap that has brought it about is not meant for it
            Shown,
            Aside, // for something else, until that is gone
            Closed
        };

        void Enter();
        void Replace() const;              // an older ring over the same control
        void RiseTo(const Object& target); // dialogs and some screens lie above the main one
        static void ShareShade();          // several rings darken the screen no more than one
        Rect PlaceOfTarget() const;        // in the overlay's own space
        static bool IsRound(const Rect& target);
        void Surround(const Rect& target);
        void SpareTargets(); // of all rings: they stay in full light
        bool IsInVain(bool isAway);
        void End();
        bool IsUnderDialog() const;
        bool IsUnderWindow() const;
        void StepAside(bool isAside);
        bool IsCovered(Vector2 pixel) const;
        void OnTap(Vector2 pixel);
        float Reach() const; // of the ring, in pixels

        Link<Button> _button; // none for a target that is only shown
        Link<Rectangle> _target;
        float NextUkazatel = 0; // engine time
        bool _notBlocking = false;
        EState state_ = EState::Awaited;
        bool isUnderWindow_ = false; // as it was at the last look
        float nextLook_ = 0;         // engine time
        float missedSince_ = 0;      // its control, engine time
        float shownAt_ = 0;          // real time
    };
}
