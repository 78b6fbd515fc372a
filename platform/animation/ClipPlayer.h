#pragma once

#include "platform/animation/AnimationRunner.h"
#include "platform/animation/Rig.h"

namespace Trelvane::Platform
{
    // Plays single clips on its object, one at a time, without states. A missing one takes a second and makes its
    // calls.
    class ClipPlayer final : public Component, public IAnimated
    {
    public:
        FIELDS_AFTER(Component, Folder, First, Speed)
        OPERATIONS(&ClipPlayer::Play, &ClipPlayer::Stop)

        std::string Folder; // of all clips that it plays: "Doors"
        std::string First;  // played as soon as it is switched on
        float Speed = 1;    // below 0 clips run backwards

        Event<const std::string&> OnEnd; // with the name of the clip; never for one that goes round and round

        void Play(const std::string& clip); // from its beginning, in place of the other
        void Rewind();                      // to the beginning
        void Stop() { clip_ = nullptr; }    // as it stands
        bool IsPlaying() const { return clip_ != nullptr; }
        const std::string& Present() const { return name_; } // or the last one

        // On all objects that have a player.
        static void PlayAll(const std::vector<Link<Object>>& objects, const std::string& clip, float speed = 1);

        void OnEnable() override;
        void OnDisable() override;
        void Animate(float seconds) override;

    private:
        std::unique_ptr<Rig> rig_;
        Ref<const Clip> clip_;
        std::string name_;
        double time_ = 0;
        bool isFresh_ = false;
        Link<AnimationRunner> runner_;
    };
}
