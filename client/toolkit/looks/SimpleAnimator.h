#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Plays sprite atlases on an image, one after the other: their sprites by name are the frames.
    struct SimpleAnimator : Component
    {
        bool PlayOnAwake = false;
        int Fps = 30;
        float Speed = 1;
        bool Loop = false;
        float Delay = 0;       // seconds before the first frame
        Link<Image> Target;    // its own image when none is given
        float TargetScale = 1; // of the frames' native size
        std::vector<std::string> AnimationsPath;
        bool IsReverse = false;
        bool ResetAlphaTo1 = false;        // ResetState makes all below it opaque
        bool UseFirstFrameForWait = false; // ResetState shows it instead of nothing

        FIELDS_AFTER(Component, PlayOnAwake, Fps, Speed, Loop, Delay, Target, TargetScale, AnimationsPath, IsReverse,
                     ResetAlphaTo1, UseFirstFrameForWait)
        OPERATIONS(&SimpleAnimator::StartPlay, &SimpleAnimator::ResetState)

        int CurrentAnimIndex = 0;
        int CurrentFrameIndex = 0; // the next one
        bool IsPlay = false;
        bool Paused = false;

        Event<int> OnCurrentAnimationFinished; // its index; only forwards
        Event<int> OnFrameShown;               // after each step
        Event<> OnTotalFinished;               // also when a looping one begins again

        void OnWake() override;
        void OnFrame() override;

        SimpleAnimator& Play(bool resetCurrentFrame = true); // a paused one only goes on
        void StartPlay() { IsPlay = true; }
        SimpleAnimator& Pause();
        SimpleAnimator& FullStop(bool doNotLoop = false);
        void ResetState();
        void SetFrame(const Ref<Sprite>& frame);
        void SetPath(const std::string& path);
        void LoadSpritesForCurrentAnim(bool resetCurrentFrame); // the next ones while an atlas is empty

    private:
        std::vector<Ref<Sprite>> SpritesOf(int animation) const;
        int FirstFrame() const;
        void Step();

        std::vector<Ref<Sprite>> sprites_;
        Wait pause_; // Clock::Seconds grows too coarse for it in some hours
    };
}
