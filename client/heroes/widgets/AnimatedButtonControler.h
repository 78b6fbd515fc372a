#pragma once

#include "base/Enum.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    ENUM(ButtonTypeE, int, BigSquare, BigRectH, BigRectV, SmallRectH, SmallSquare)
    ENUM(ButtonColorE, int, None, Blue, Red, Yellow)

    // A free place that builds itself up when it comes: the plate grows, then frame and plus appear and a coloured line
    // runs around it. The parts are the theme's frames, which fit every shape; a template may leave any of them out.
    struct AnimatedButtonControler : Component
    {
        bool PlayOnAwake = false;
        bool PlayOnEnable = false;
        ButtonTypeE ButtonType = ButtonTypeE::SmallSquare;
        ButtonColorE ButtonColor = ButtonColorE::None;
        Link<Image> ButtonImage; // takes the touches
        Link<Graphic> BackRibbonImage, FrameImage, PlusSign;
        Link<SimpleAnimator> RotatedPlusAnimator; // rays behind the plus: something can be put here
        Link<Image> ColorLine;
        float Delay = 0;

        FIELDS_AFTER(Component, PlayOnAwake, PlayOnEnable, ButtonType, ButtonColor, ButtonImage, BackRibbonImage,
                     FrameImage, PlusSign, RotatedPlusAnimator, ColorLine, Delay)

        void ResetState(); // nothing of it is there yet
        void Show();
        void Show(float delay);
        void ShowDelayed();

        void Invite(bool isInviting); // the rays
        bool IsInviting() const { return RotatedPlusAnimator && RotatedPlusAnimator->IsPlay; }

        void OnWake() override;
        void OnEnable() override;

    private:
        Sequence entrance_;
    };
}
