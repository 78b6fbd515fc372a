/*
 * Moves the time of one clip on with each Animate, shows its pose through a Rig and makes the
 * calls passed on the way. Play sets the clip and Rewind its starting time; a clip that does not
 * loop ends by itself and raises OnEnd, while its last pose stays. This needs the runner, which
 * OnEnable joins and OnDisable leaves.
 */
#include "platform/animation/ClipPlayer.h"

namespace Trelvane::Platform
{
    void ClipPlayer::OnEnable()
    {
        auto& runner = AnimationRunner::Current();
        runner_ = &runner;
        runner.Add(*this);
        if (!clip_ && !First.empty())
            Play(First);
    }

    void ClipPlayer::OnDisable()
    {
        if (runner_)
            runner_->Remove(*this);
    }

    void ClipPlayer::Play(const std::string& clip)
    {
        name_ = clip;
        clip_ = ClipOrStandIn(Folder.empty() ? clip : Folder + "/" + clip, GetObject());
        Rewind();
    }

    void ClipPlayer::Rewind()
    {
        time_ = clip_ && Speed < 0 ? static_cast<double>(clip_->Length) : 0;
        isFresh_ = true;
    }

    void ClipPlayer::PlayAll(const std::vector<Link<Object>>& objects, const std::string& clip, float speed)
    {
        for (const auto& object : objects)
            if (auto* player = object ? object->GetComponent<ClipPlayer>() : nullptr)
            {
                player->Speed = speed;
                player->Play(clip);
            }
    }

    void ClipPlayer::Animate(float seconds)
    {
        if (!clip_)
            return;
        if (!rig_)
            rig_ = std::make_unique<Rig>(&GetObject());
        const auto clip = clip_;
        const double from = time_;
        time_ += static_cast<double>(seconds * Speed);
        rig_->Show(rig_->Sample(clip, clip->Place(time_)));

        const Link<ClipPlayer> self(this);
        const bool isFresh = std::exchange(isFresh_, false);
        // MakeCalls leaves out its starting moment, so a fresh clip begins at -1 to include an
        // event at 0.
        clip->MakeCalls(GetObject(), isFresh && Speed >= 0 ? -1 : from, time_);
        if (!self || clip_ != clip || isFresh_)
            return; // a call has ended it, or begun another one
        if (!clip->IsLoop && (Speed < 0 ? time_ <= 0 : time_ >= static_cast<double>(clip->Length)))
        {
            // Cleared before OnEnd, so that a handler may Play the next clip; the name goes as a
            // copy because Play overwrites name_.
            clip_ = nullptr;
            OnEnd(std::string(name_));
        }
    }
}
