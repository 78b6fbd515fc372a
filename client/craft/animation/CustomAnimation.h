#pragma once

#include <functional>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // Plays sprite sheets on the image of its object, one after the other, at most one picture a frame.
    //     auto& opening = *player.NewAnimationForAtlass("Craft/Animations/box/box_opening");
    //     opening.OnEnd = [this] { ShowPrize(); };
    //     player.AddAnimationForAtlass("Craft/Animations/box/box_open", {.IsLoop = true});
    // Callbacks have no owner: whoever may go before the player does wraps them in Lifetime(this).Guard(...).
    struct CustomAnimation final : Component
    {
        using Action = std::function<void()>;

        static constexpr int UsualRate = 20;
        static constexpr float Idle = -1; // as a delay: loaded, and waits for ChangeState(IsPlay)

        enum class AnimationState
        {
            IsStart,
            IsPlay,
            IsStop,
            IsEnd
        };

        struct Animate;

        // Runs at the start, at every further picture and at the end, after the animation's own callback.
        using AnimationTrigger = std::function<void(const Animate&)>;
        static AnimationTrigger AtDelegate(AnimationState state, Action action);
        static AnimationTrigger AtFrameDelegate(int frame, Action action);
        static AnimationTrigger AtDisableOnPlaying(Link<Object> hidden);
        static AnimationTrigger AtAnotherAnimateActivate(int frame, Link<CustomAnimation> owner, Ref<Animate> next);

        struct Animate
        {
            std::string AnimationPath; // of a sheet that is still to be loaded
            float TimeDelay = 0;       // ticks before the second picture, less one
            bool IsLoop = false;
            bool IsDestroyOnEnd = false;
            FIELDS(AnimationPath, TimeDelay, IsLoop, IsDestroyOnEnd)

            Action OnStart, OnEnd;
            std::function<void(int)> OnFrame;
            std::vector<AnimationTrigger> Triggers;
            int Index = 0;
            AnimationState CurState = AnimationState::IsStart;
            std::vector<Ref<Sprite>> AnimationList;
        };

        struct How
        {
            float Speed = 1; // of the whole player from now on
            bool IsLoop = false;
            bool IsDestroyOnEnd = false; // the player's object
            float TimeDelay = 0;
            bool IsReverse = false;
            bool IsForwardBackward = false;
            std::vector<AnimationTrigger> Triggers = {};
        };

        int FramePerSec = UsualRate;
        float Speed = 1;
        bool IsLoop = false;       // the whole list, again and again
        bool IsNativeSize = false; // of every picture
        bool KeepsSize = false;    // else it takes that of an animation's first picture
        std::string Plays;         // in a template: the sheet that it starts with
        FIELDS_AFTER(Component, FramePerSec, Speed, IsLoop, IsNativeSize, KeepsSize, Plays)

        std::vector<Ref<Animate>> AnimationList;
        Ref<Animate> ActiveAnimation;
        AnimationState CurrState = AnimationState::IsStart;

        Image& Picture() const;

        // In place of all others, at once; or after them.
        Ref<Animate> NewAnimationForAtlass(const std::string& path, How how);
        Ref<Animate> NewAnimationForAtlass(const std::string& path) { return NewAnimationForAtlass(path, How{}); }
        Ref<Animate> AddAnimationForAtlass(const std::string& path, How how);
        Ref<Animate> AddAnimationForAtlass(const std::string& path) { return AddAnimationForAtlass(path, How{}); }

        void ChangeState(AnimationState state); // IsPlay starts the active one anew
        void Kill();                            // the active one ends, with its callbacks

        void OnStart() override;
        void OnFrame() override;

    private:
        Ref<Animate> Load(const std::string& path, How how);
        void ShowPicture(const Animate& animation, bool takesSize);
        Wait UntilTick() const;
        void Tick();
        void Finish(const Ref<Animate>& animation);

        mutable Link<Image> image_;
        Wait pause_; // Clock::Seconds grows too coarse for it in some hours
    };
}
