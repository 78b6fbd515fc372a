/*
 * Plays lists of pictures on an Image and reports start, frames and end to callbacks. Load builds
 * an animation, ChangeState starts or ends the active one, and OnFrame drives Tick, which shows
 * the next picture or calls Finish to move along AnimationList. Callbacks may replace the
 * animation or destroy the component, so the code checks again after calling them.
 */
#include "client/craft/animation/CustomAnimation.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(CustomAnimation)

    using enum CustomAnimation::AnimationState;

    namespace
    {
        // The animation is held, and its callbacks are copied: any of them may replace it or them.
        void Tell(Ref<CustomAnimation::Animate> animation, CustomAnimation::AnimationState state)
        {
            // Set before anything is called, because the triggers test CurState.
            animation->CurState = state;
            if (state == IsPlay && animation->OnFrame)
                std::function(animation->OnFrame)(animation->Index);
            else if (const auto action = state == IsStart ? animation->OnStart
                                         : state == IsEnd ? animation->OnEnd
                                                          : nullptr)
                action();
            for (size_t at = 0; at < animation->Triggers.size(); ++at)
                animation->Triggers[at](*animation);
        }
    }

    CustomAnimation::AnimationTrigger CustomAnimation::AtDelegate(AnimationState state, Action action)
    {
        return [state, action = std::move(action)](const Animate& animation)
        {
            if (animation.CurState == state && action)
                action();
        };
    }

    // Picture 0 is reported as IsStart, so the first frame seen here is 1.
    CustomAnimation::AnimationTrigger CustomAnimation::AtFrameDelegate(int frame, Action action)
    {
        return [frame, action = std::move(action)](const Animate& animation)
        {
            if (animation.CurState == IsPlay && animation.Index == frame && action)
                action();
        };
    }

    // Hides the object at the start and shows it at the end; played frames leave it alone.
    CustomAnimation::AnimationTrigger CustomAnimation::AtDisableOnPlaying(Link<Object> hidden)
    {
        return [hidden](const Animate& animation)
        {
            if (hidden && animation.CurState != IsPlay)
                hidden->SetActive(animation.CurState == IsEnd);
        };
    }

    // Frame 0 stands for each played frame. The owner restarts at the front of its list, so next
    // plays at once only if that list was empty.
    CustomAnimation::AnimationTrigger CustomAnimation::AtAnotherAnimateActivate(int frame, Link<CustomAnimation> owner,
                                                                                Ref<Animate> next)
    {
        return [frame, owner, next](const Animate& animation)
        {
            if (!owner || animation.CurState != IsPlay || (frame != 0 && animation.Index != frame))
                return;
            owner->AnimationList.push_back(next);
            owner->ActiveAnimation = owner->AnimationList.front();
            owner->ChangeState(IsPlay);
        };
    }

    Image& CustomAnimation::Picture() const
    {
        if (!image_)
            image_ = &GetObject().GetOrAddComponent<Image>();
        return *image_;
    }

    Ref<CustomAnimation::Animate> CustomAnimation::Load(const std::string& path, How how)
    {
        auto animation = MakeRef<Animate>();
        auto& pictures = animation->AnimationList = ImageExt::TryLoadAtlas(path, this)->Sprites;
        if (how.IsReverse)
            std::ranges::reverse(pictures);
        // Runs after the reversal and counts down from the old size: a, b, c becomes a, b, c, c,
        // b, a, with the turning picture shown twice.
        if (how.IsForwardBackward)
            for (size_t at = pictures.size(); at > 0; --at)
                pictures.push_back(pictures[at - 1]);
        animation->Triggers = std::move(how.Triggers);
        animation->TimeDelay = how.TimeDelay;
        animation->IsLoop = how.IsLoop;
        animation->IsDestroyOnEnd = how.IsDestroyOnEnd;
        // Belongs to the component, so the latest load sets the pace for the whole list.
        Speed = how.Speed;
        return animation;
    }

    Ref<CustomAnimation::Animate> CustomAnimation::NewAnimationForAtlass(const std::string& path, How how)
    {
        const auto animation = Load(path, std::move(how));
        AnimationList = {animation};
        ActiveAnimation = animation;
        // Must come before UntilTick, which divides by this rate.
        if (FramePerSec == 0)
            FramePerSec = UsualRate;
        pause_ = UntilTick();
        if (animation->TimeDelay == Idle)
            CurrState = IsEnd;
        else
            ChangeState(IsPlay);
        return animation;
    }

    // Only queues the animation; Finish gets to it after those before it.
    Ref<CustomAnimation::Animate> CustomAnimation::AddAnimationForAtlass(const std::string& path, How how)
    {
        return AnimationList.emplace_back(Load(path, std::move(how)));
    }

    // IsPlay restarts the active animation at picture 0 and reports IsStart, IsEnd reports the
    // end, and IsStart is merely noted.
    void CustomAnimation::ChangeState(AnimationState state)
    {
        CurrState = state;
        if (!ActiveAnimation || state == IsStart)
            return;
        if (state != IsPlay)
            return Tell(ActiveAnimation, IsEnd);
        // There is no picture 0 to show. CurrState stays IsPlay, so Tick can still load the
        // pictures by their path.
        if (ActiveAnimation->AnimationList.empty())
            return;
        ActiveAnimation->Index = 0;
        ShowPicture(*ActiveAnimation, !KeepsSize);
        Tell(ActiveAnimation, IsStart);
    }

    void CustomAnimation::Kill()
    {
        AnimationList.clear();
        CurrState = IsEnd;
        // Cleared before the report, so the callback finds nothing active; an animation that has
        // already ended isn't reported twice.
        if (const auto animation = std::exchange(ActiveAnimation, nullptr); animation && animation->CurState != IsEnd)
            Tell(animation, IsEnd);
    }

    // Callbacks are set after the load, so the start is told here once more.
    void CustomAnimation::OnStart()
    {
        if (AnimationList.empty() && !Plays.empty())
            NewAnimationForAtlass(Plays, {.Speed = Speed, .IsLoop = IsLoop});
        else if (!AnimationList.empty())
        {
            ActiveAnimation = AnimationList.front();
            ChangeState(IsPlay);
        }
    }

    Wait CustomAnimation::UntilTick() const
    {
        // Speed 2 at 10 frames per second gives 0.05 seconds.
        return Wait::Of(Seconds{1 / (Speed * static_cast<float>(FramePerSec))});
    }

    void CustomAnimation::OnFrame()
    {
        if (!pause_.IsOver())
            return;
        // Renewed before Tick, whose callbacks may set a new pause or destroy the component.
        pause_ = UntilTick();
        if (ActiveAnimation && CurrState == IsPlay)
            Tick();
    }

    void CustomAnimation::ShowPicture(const Animate& animation, bool takesSize)
    {
        auto& image = Picture();
        image.Sprite = animation.AnimationList[static_cast<size_t>(animation.Index)];
        if (takesSize)
            image.SetNativeSize();
    }

    void CustomAnimation::Tick()
    {
        const auto animation = ActiveAnimation;
        if (animation->AnimationList.empty() && !animation->AnimationPath.empty())
        {
            NewAnimationForAtlass(animation->AnimationPath, {.Speed = Speed,
                                                             .IsLoop = animation->IsLoop,
                                                             .TimeDelay = animation->TimeDelay,
                                                             .Triggers = animation->Triggers});
            return;
        }
        // Counts ticks down to -1, so a delay of 2 takes three ticks and 0 takes one.
        if (animation->TimeDelay >= 0)
        {
            animation->TimeDelay -= 1;
            return;
        }
        // With three pictures, Index 2 ends here, after the last one has stood for a full tick.
        if (animation->Index + 1 >= std::ssize(animation->AnimationList))
            return Finish(animation);
        ++animation->Index;
        ShowPicture(*animation, IsNativeSize);
        Tell(animation, IsPlay);
    }

    // The animation's own IsLoop repeats it without any report; the component's IsLoop repeats the
    // whole list.
    void CustomAnimation::Finish(const Ref<Animate>& animation)
    {
        if (animation->IsLoop)
        {
            animation->Index = 0;
            if (!animation->AnimationList.empty())
                ShowPicture(*animation, IsNativeSize);
            return;
        }

        const Link<CustomAnimation> self = this;
        const auto place = std::ranges::find(AnimationList, animation);
        // An animation no longer in the list counts as last; testing for the end first keeps place
        // + 1 valid.
        const bool isLast = place == AnimationList.end() || place + 1 == AnimationList.end();
        if (isLast && !IsLoop)
        {
            ChangeState(IsEnd);
            // Destroys only if the callback has left both the component and the active animation
            // in place.
            if (self && ActiveAnimation == animation && animation->IsDestroyOnEnd)
                DestroyObject();
            return;
        }
        // Chosen before the report, since a callback may change the list and make place invalid.
        const auto next = isLast ? AnimationList.front() : place[1];
        Tell(animation, IsEnd);
        if (!self || ActiveAnimation != animation) // the callback has given it something else to do
            return;
        ActiveAnimation = next;
        ChangeState(IsPlay);
    }
}
