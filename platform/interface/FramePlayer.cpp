/*
 * Counts down to the next picture in OnFrame and lets Step move through a sequence, on to the
 * following one and at last to Finish. Play and Set start anew through Begin, which renews the
 * countdown. Events are raised in the midst of this, and a handler may stop or restart the player;
 * isPlaying_ and starts_ show that to the code after them.
 */
#include "platform/interface/FramePlayer.h"

#include "platform/time/Clock.h"

namespace Trelvane::Platform
{
    void FramePlayer::OnWake()
    {
        image_ = GetComponent<Image>();
    }

    void FramePlayer::OnStart()
    {
        // Whoever has made it could set it up before.
        if (PlaysOnStart || isPlaying_)
            Play();
    }

    void FramePlayer::Set(std::string path, float framesASecond, bool isLoop)
    {
        Sequences = {{std::move(path), framesASecond, isLoop}};
        Play();
    }

    void FramePlayer::Preload()
    {
        for (const auto& sequence : Sequences)
            if (auto& atlas = atlases_[sequence.Path]; !atlas)
            {
                atlas = Resources::Load<SpriteAtlas>(sequence.Path);
                // SetFrame clamps to the last picture, so it relies on an atlas with at least one.
                if (!atlas || atlas->Sprites.empty())
                    atlas = SpriteAtlas::StandIn(sequence.Path);
            }
    }

    const std::vector<Ref<Sprite>>& FramePlayer::Pictures()
    {
        const auto& path = Sequences[static_cast<size_t>(sequence_)].Path;
        if (!atlases_[path])
            Preload();
        return atlases_[path]->Sprites;
    }

    float FramePlayer::StepSeconds() const
    {
        // 20 pictures a second at Speed 2 give 0.025 seconds; a pace of zero or less makes the
        // wait endless.
        const float pace = Sequences[static_cast<size_t>(sequence_)].FramesASecond * Speed;
        return pace > 0 ? 1 / pace : std::numeric_limits<float>::infinity();
    }

    void FramePlayer::Play()
    {
        isPlaying_ = true;
        if (Sequences.empty())
            return Finish();
        Begin(0);
        // Has to follow Begin, which overwrites next_.
        next_ += Delay;
        OnBegin();
    }

    void FramePlayer::Resume()
    {
        if (sequence_ < 0)
            return Play();
        isPlaying_ = true;
    }

    void FramePlayer::Stop()
    {
        if (isPlaying_)
            Finish();
    }

    void FramePlayer::Begin(int sequence)
    {
        ++starts_;
        startedIn_ = Clock::Frame();
        sequence_ = sequence;
        next_ = StepSeconds();
        SetFrame(0);
    }

    void FramePlayer::SetFrame(int frame)
    {
        if (Sequences.empty())
            return;
        sequence_ = std::max(sequence_, 0);
        const auto& pictures = Pictures();
        const int last = static_cast<int>(pictures.size()) - 1;
        frame_ = std::clamp(frame, 0, last);
        const bool isBackwards = Sequences[static_cast<size_t>(sequence_)].IsBackwards;
        // Without an image the frame still counts, so the events go on.
        if (!image_)
            return;
        // frame_ counts upwards either way: of 5 pictures, frame 1 played backwards shows picture
        // 3.
        image_->Sprite = pictures[static_cast<size_t>(isBackwards ? last - frame_ : frame_)];
        if (TakesNativeSize)
            image_->SetNativeSize();
    }

    void FramePlayer::OnFrame()
    {
        if (!isPlaying_ || startedIn_ == Clock::Frame())
            return;
        next_ -= Clock::FrameSeconds();
        if (next_ > 0)
            return;
        // Set before Step, where Begin may replace it. With steps of 0.05, an overrun of 0.006
        // leaves 0.044; one of 0.14 leaves 0, and the next frame steps again.
        next_ = std::max(0.0f, next_ + StepSeconds()); // after a slow frame it goes on from there
        Step();
    }

    void FramePlayer::Step()
    {
        const int sequence = sequence_;
        if (frame_ + 1 < static_cast<int>(Pictures().size()))
        {
            SetFrame(frame_ + 1);
            return OnStep(frame_);
        }
        // Starting over raises no event, and a loop does not lead on to the sequence after it.
        if (Sequences[static_cast<size_t>(sequence)].IsLoop)
            return SetFrame(0);

        const int starts = starts_;
        OnSequence(sequence);
        if (!isPlaying_ || starts_ != starts)
            return; // a handler has stopped it, or started something else
        if (sequence + 1 < static_cast<int>(Sequences.size()))
            Begin(sequence + 1);
        else
            Finish();
    }

    void FramePlayer::Finish()
    {
        // Cleared before OnEnd, so that a handler can play again; the object is then kept.
        isPlaying_ = false;
        if (!StaysOnLast)
            SetFrame(0);
        OnEnd();
        if (DestroysAtEnd && !isPlaying_)
            DestroyObject();
    }
}
