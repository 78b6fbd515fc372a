/*
 * Builds a button up from nothing with a chain of tweens kept in entrance_, and switches its rays.
 * ResetState stops the chain and hides the parts, Show starts a new chain from whatever state they
 * are in, and ShowDelayed does both.
 */
#include "client/heroes/widgets/AnimatedButtonControler.h"

#include "base/Records.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/looks/Colors.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(AnimatedButtonControler)

    namespace
    {
        constexpr float GrowSeconds = 0.25f, FadeSeconds = 0.2f, LineSeconds = 1;

        Color LineColor(ButtonColorE color)
        {
            // None would come out yellow, but Show doesn't ask for a colour then.
            return color == ButtonColorE::Blue  ? Colors::RareColorArt
                   : color == ButtonColorE::Red ? Verdict::Worse()
                                                : Colors::TRYellow;
        }
    }

    void AnimatedButtonControler::OnWake()
    {
        // Done whatever the flags say, so without PlayOnAwake the parts stay hidden until
        // something shows them.
        ResetState();
        if (PlayOnAwake)
            Show(Delay);
    }

    void AnimatedButtonControler::OnEnable()
    {
        if (PlayOnEnable)
            ShowDelayed();
    }

    void AnimatedButtonControler::ResetState()
    {
        entrance_.Kill();
        if (BackRibbonImage)
            BackRibbonImage->GetTransform().SetScale(0);
        for (const auto& part : {FrameImage, PlusSign})
            if (part)
                part->SetAlpha(0);
        if (ColorLine)
            ColorLine->FillAmount = 0;
        Invite(false);
    }

    void AnimatedButtonControler::ShowDelayed()
    {
        ResetState();
        Show(Delay);
    }

    void AnimatedButtonControler::Show()
    {
        Show(0);
    }

    void AnimatedButtonControler::Show(float delay)
    {
        // A second call replaces the running chain, so two of them don't pull at the same parts.
        entrance_.Kill();
        entrance_ = Sequence();
        entrance_.Wait(delay);
        if (BackRibbonImage)
            entrance_.Append(Tweens::Scale(BackRibbonImage->GetTransform(), 1, GrowSeconds));
        if (FrameImage)
            entrance_.Append(Tweens::Fade(*FrameImage, 1, FadeSeconds));
        // Joined, not appended, so that the plus fades in along with the frame.
        if (PlusSign)
            entrance_.Join(Tweens::Fade(*PlusSign, 1, FadeSeconds));
        if (ColorLine && ButtonColor != ButtonColorE::None)
        {
            ColorLine->Color = LineColor(ButtonColor);
            entrance_.Join(Tweens::Fill(*ColorLine, 1, LineSeconds));
        }
    }

    void AnimatedButtonControler::Invite(bool isInviting)
    {
        if (!RotatedPlusAnimator)
            return;
        if (isInviting)
            RotatedPlusAnimator->Play();
        else
            RotatedPlusAnimator->ResetState();
    }
}
