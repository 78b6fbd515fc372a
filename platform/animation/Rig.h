#pragma once

#include <array>
#include <map>

#include "platform/animation/Clip.h"
#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // One thing that clips move: a place, a turn, a size, a number or an object's activity.
    struct PoseValue
    {
        std::array<float, 4> Numbers{}; // a turn has four
        bool IsMoved = false;           // else it rests
    };

    // What a moment of a clip looks like, for one rig.
    using Pose = std::vector<PoseValue>;

    // Knows everything below an object that clips have moved so far, and how it was before.
    class Rig
    {
    public:
        explicit Rig(Object* top) : top_(top) {}

        Pose Sample(const Ref<const Clip>& clip, float seconds);

        // Goes from one pose towards another. What one of them does not move counts as resting there.
        void Mix(Pose& pose, const Pose& other, float fraction) const;

        // Lays one over another, where that moves something.
        void Cover(Pose& pose, const Pose& upper, float weight) const;

        // Leaves out what happens to other objects than those of these names.
        void Keep(Pose& pose, const std::vector<std::string>& names) const;

        void Show(const Pose& pose);

    private:
        enum class EKind
        {
            Position,
            Angles,
            Scale,
            Active,
            Number
        };

        struct Channel
        {
            EKind Kind;
            Link<Object> Target;
            Link<Component> Owner; // of a number
            float* Number = nullptr;
            std::array<float, 4> Rest{};
            bool IsShown = false; // some pose moves it now
        };

        const std::vector<int>& ChannelsOf(const Ref<const Clip>& clip);
        int FindChannel(const ClipTrack& track);
        Object* FindObject(std::string_view path) const;
        const std::array<float, 4>& ValueOf(const Pose& pose, size_t channel) const;
        std::array<float, 4> Between(size_t channel, const std::array<float, 4>& from, const std::array<float, 4>& to,
                                     float fraction) const;
        void Write(const Channel& channel, const std::array<float, 4>& value) const;

        Link<Object> top_;
        std::vector<Channel> channels_;
        std::map<std::pair<std::string, std::string>, int> places_; // of channels, by path and property
        std::map<Ref<const Clip>, std::vector<int>> clips_;         // the channel of each track; -1 where it is missing
    };
}
