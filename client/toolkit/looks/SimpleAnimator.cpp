/*
 * Plays lists of sprites on an image, one animation after another. Play loads the first animation
 * that has sprites, OnFrame waits out the time of a frame and Step shows it and moves the index
 * on. Past the last frame, Step starts over or loads the next animation, and when none is left the
 * loading ends in FullStop, which may call Play again. CurrentAnimIndex, CurrentFrameIndex and
 * sprites_ are shared by all of these and must change together.
 */
#include "client/toolkit/looks/SimpleAnimator.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{

    RECORDS(SimpleAnimator)

    void SimpleAnimator::OnWake()
    {
        if (!Target)
            Target = GetComponent<Image>();
        if (Target && !Target->Sprite)
            Target->SetEnabled(false);
        if (PlayOnAwake)
            Play(true);
    }

    SimpleAnimator& SimpleAnimator::Play(bool resetCurrentFrame)
    {
        // After a pause this only lifts it: the frame, the wait and the loaded sprites stay, and
        // resetCurrentFrame is ignored.
        if (Paused)
        {
            Paused = false;
            return *this;
        }
        if (resetCurrentFrame)
            CurrentAnimIndex = CurrentFrameIndex = 0;
        // An empty wait lets the first frame show without delay.
        pause_ = {};
        if (AnimationsPath.empty())
            return *this;
        LoadSpritesForCurrentAnim(true);
        if (Delay > 0)
            CallLater("StartPlay", Delay);
        else
            IsPlay = true;
        return *this;
    }

    SimpleAnimator& SimpleAnimator::Pause()
    {
        Paused = true;
        return *this;
    }

    void SimpleAnimator::SetFrame(const Ref<Sprite>& frame)
    {
        if (!Target)
            return;
        Target->Sprite = frame;
        Target->SetEnabled(frame != nullptr);
        if (!frame)
            return;
        // Back to the sprite's own size before scaling, or the scale would add up from frame to
        // frame. A sprite of 100 by 50 with TargetScale 0.5 ends as 50 by 25.
        Target->SetNativeSize();
        auto& area = Target->Area();
        area.SetSize(area.Size() * TargetScale);
    }

    SimpleAnimator& SimpleAnimator::FullStop(bool doNotLoop)
    {
        // This also ends a circle: loading calls FullStop, which calls Play, which loads again.
        // When no animation has sprites, the second FullStop finds IsPlay already false and
        // returns.
        if (!IsPlay && !Paused)
            return *this;
        // Must come before sprites_ is cleared, as the frame left in view is taken from it.
        if (doNotLoop)
            SetFrame(sprites_.empty() ? nullptr : sprites_.front());
        IsPlay = Paused = false;
        sprites_.clear();
        OnTotalFinished();
        if (Loop && !doNotLoop)
            Play(true);
        return *this;
    }

    void SimpleAnimator::ResetState()
    {
        IsPlay = Paused = false;
        sprites_.clear();
        // After a full run the index stands behind the list, where nothing could be loaded.
        if (CurrentAnimIndex >= std::ssize(AnimationsPath))
            CurrentAnimIndex = 0;
        if (UseFirstFrameForWait)
            LoadSpritesForCurrentAnim(true);
        if (Target)
        {
            Target->SetEnabled(!sprites_.empty());
            if (!sprites_.empty())
                Target->Sprite = sprites_.front();
        }
        CurrentAnimIndex = 0;
        CurrentFrameIndex = FirstFrame();
        if (ResetAlphaTo1)
            for (auto* graphic : GetComponentsBelow<Graphic>(true))
                graphic->SetAlpha(1);
    }

    void SimpleAnimator::SetPath(const std::string& path)
    {
        AnimationsPath = {path};
        CurrentAnimIndex = 0; // one that has played to its end stands behind its list
        Play(false);
    }

    std::vector<Ref<Sprite>> SimpleAnimator::SpritesOf(int animation) const
    {
        return ImageExt::TryLoadAtlas(AnimationsPath[static_cast<size_t>(animation)], this)->Sprites;
    }

    int SimpleAnimator::FirstFrame() const
    {
        // With 8 sprites a reversed run starts at 7, and a forward one at 0.
        return IsReverse && !sprites_.empty() ? static_cast<int>(sprites_.size()) - 1 : 0;
    }

    void SimpleAnimator::LoadSpritesForCurrentAnim(bool resetCurrentFrame)
    {
        const int count = static_cast<int>(AnimationsPath.size());
        sprites_.clear();
        // Animations without sprites are skipped. If none is left, the index ends up equal to
        // count and the run is over.
        for (; CurrentAnimIndex < count; ++CurrentAnimIndex)
        {
            sprites_ = SpritesOf(CurrentAnimIndex);
            if (!sprites_.empty())
                break;
        }
        if (sprites_.empty())
        {
            FullStop(false);
            return;
        }
        if (resetCurrentFrame)
            CurrentFrameIndex = FirstFrame();
    }

    void SimpleAnimator::OnFrame()
    {
        if (!IsPlay || Paused || sprites_.empty() || !pause_.IsOver())
            return;
        // Speed 2 and 25 Fps give 1 / 50 = 0.02 seconds a frame. Set before Step, because Step can
        // lead to Play, which clears the wait for a new start.
        pause_ = Wait::Of(Seconds{1 / (Speed * static_cast<float>(Fps))});
        Step();
    }

    void SimpleAnimator::Step()
    {
        const int count = static_cast<int>(sprites_.size());
        if (CurrentFrameIndex >= 0 && CurrentFrameIndex < count)
            SetFrame(sprites_[static_cast<size_t>(CurrentFrameIndex)]);
        OnFrameShown(CurrentFrameIndex);
        // With 3 sprites a forward run leaves the range at 3 and a reversed one at -1.
        CurrentFrameIndex += IsReverse ? -1 : 1;
        if (CurrentFrameIndex >= 0 && CurrentFrameIndex < count)
            return;

        if (!IsReverse)
        {
            OnCurrentAnimationFinished(CurrentAnimIndex);
            if (Loop)
            {
                // A loop goes back to the first frame of the same animation and needs no loading.
                // A reversed run doesn't come here: it goes on to the next animation and loops
                // through FullStop.
                CurrentFrameIndex = 0;
                OnTotalFinished();
                return;
            }
        }
        ++CurrentAnimIndex;
        LoadSpritesForCurrentAnim(true);
    }
}
