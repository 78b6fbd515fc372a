/*
 * Applies clips to an object and what lies below it. Each track is matched to a channel, a single
 * property that can move, whose value when first found is kept as its rest. Sample turns a clip at
 * a moment into a pose with one entry for each channel; Mix, Cover and Keep work on poses, and
 * Show writes the result to the objects. Channels are added as clips come up, so an older pose may
 * be shorter than their list; what it lacks counts as rest.
 */
#include "platform/animation/Rig.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/maths/Color.h"
#include "platform/objects/FieldWalk.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::array<float, 4> Numbers(Vector3 vector)
        {
            return {vector.X, vector.Y, vector.Z};
        }
        std::array<float, 4> Numbers(Quaternion rotation)
        {
            return {rotation.X, rotation.Y, rotation.Z, rotation.W};
        }
        Quaternion Rotation(const std::array<float, 4>& numbers)
        {
            return {numbers[0], numbers[1], numbers[2], numbers[3]};
        }

        // "Color.A" within a component.
        float* FindNumber(Component& component, std::string_view path)
        {
            const auto* type = component.Class().Fields;
            // The cast gives the start of the whole component, whatever its class, and the fields
            // are reached from there.
            void* value = dynamic_cast<void*>(&component);
            while (type->Kind == EKind::Record && type->Registered)
            {
                const auto name = path.substr(0, path.find('.'));
                const auto fields = type->AsRecord().Fields();
                const auto field = std::ranges::find(fields, name, [](const Field& f) { return WrittenName(f.Name); });
                if (field == fields.end())
                    return nullptr;
                value = field->In(value);
                type = field->Type;
                // Cuts off the name and its dot: "Color.A" leaves "A". The last name has no dot
                // after it, hence the limit.
                path.remove_prefix(std::min(name.size() + 1, path.size()));
            }
            if (type == &TypeOf<Color>()) // written as one text, but moved part by part
            {
                auto& color = *static_cast<Color*>(value);
                return path == "R"   ? &color.R
                       : path == "G" ? &color.G
                       : path == "B" ? &color.B
                       : path == "A" ? &color.A
                                     : nullptr;
            }
            // Only a float fits the pointer returned, and nothing of the path may be left over, as
            // when a further name follows the number.
            const bool isNumber = type->Kind == EKind::Real && type->Size == sizeof(float) && path.empty();
            return isNumber ? static_cast<float*>(value) : nullptr;
        }
    }

    // ---- what there is ----

    // Down the tree by the names of children; a skeleton's joint may also be named alone.
    Object* Rig::FindObject(std::string_view path) const
    {
        auto* object = top_.Get();
        while (object && !path.empty())
        {
            const auto name = path.substr(0, path.find('/'));
            auto* child = object->Child(name);
            object = child ? child : object->FindBelow(name);
            path.remove_prefix(std::min(name.size() + 1, path.size()));
        }
        return object;
    }

    int Rig::FindChannel(const ClipTrack& track)
    {
        // The -1 is entered before the search, so a place that is not found is not looked for
        // again. Clips that move the same property at the same path share one channel.
        const auto [place, isNew] = places_.try_emplace({track.Path, track.Property}, -1);
        if (!isNew)
            return place->second;
        auto* object = FindObject(track.Path);
        if (!object)
            return -1;

        Channel channel{EKind::Number, object};
        const auto& transform = object->GetTransform();
        if (track.Property == "Position")
            channel.Kind = EKind::Position, channel.Rest = Numbers(transform.LocalPosition());
        else if (track.Property == "Angles")
            channel.Kind = EKind::Angles, channel.Rest = Numbers(transform.LocalRotation());
        else if (track.Property == "Scale")
            channel.Kind = EKind::Scale, channel.Rest = Numbers(transform.Scale());
        else if (track.Property == "Active")
            channel.Kind = EKind::Active, channel.Rest = {object->IsActiveSelf() ? 1.0f : 0.0f};
        else
        {
            // "Image.Color.A" splits at its first dot: a component of the class Image, then
            // "Color.A" for FindNumber.
            const auto dot = track.Property.find('.');
            for (const auto& component : object->Components())
                if (dot != std::string::npos && component->Class().Name == track.Property.substr(0, dot))
                    if (auto* number = FindNumber(*component, std::string_view(track.Property).substr(dot + 1)))
                    {
                        channel.Owner = component.get();
                        channel.Number = number;
                        channel.Rest = {*number};
                        break;
                    }
            if (!channel.Number)
                return -1;
        }
        // Poses and the lists in clips_ refer to channels by index, so channels may be added at
        // the end but must not change places.
        place->second = static_cast<int>(channels_.size());
        channels_.push_back(channel);
        return place->second;
    }

    const std::vector<int>& Rig::ChannelsOf(const Ref<const Clip>& clip)
    {
        const auto [found, isNew] = clips_.try_emplace(clip);
        if (isNew)
            for (const auto& track : clip->Tracks)
            {
                // A missing channel is entered as -1 too, so that the list stays in step with the
                // tracks.
                found->second.push_back(FindChannel(track));
                if (found->second.back() < 0 && top_ && !clip->IsShared)
                    EngineLog::Once(ELogLevel::Warning,
                                    fmt::format("{} has nothing that the clip {} could move: {} {}", top_->Name,
                                                clip->Name, track.Path, track.Property));
            }
        return found->second;
    }

    // ---- poses ----

    Pose Rig::Sample(const Ref<const Clip>& clip, float seconds)
    {
        if (clip->Tracks.empty()) // every stand-in is a new one, not to be remembered
            return Pose(channels_.size());
        // Must come before the pose is made, as it can add channels for which the pose needs room.
        const auto& places = ChannelsOf(clip);
        Pose pose(channels_.size());
        for (size_t i = 0; i < places.size(); ++i)
        {
            if (places[i] < 0)
                continue;
            auto& value = pose[static_cast<size_t>(places[i])];
            const auto& curves = clip->Tracks[i].Curves;
            for (size_t n = 0; n < curves.size(); ++n)
                value.Numbers[n] = curves[n].At(seconds);
            // The curves hold three angles. As a rotation, Between can turn from one to the other
            // directly, which mixing angle by angle would not do.
            if (channels_[static_cast<size_t>(places[i])].Kind == EKind::Angles)
                value.Numbers = Numbers(Quaternion::Euler(value.Numbers[0], value.Numbers[1], value.Numbers[2]));
            value.IsMoved = true;
        }
        return pose;
    }

    const std::array<float, 4>& Rig::ValueOf(const Pose& pose, size_t channel) const
    {
        return channel < pose.size() && pose[channel].IsMoved ? pose[channel].Numbers : channels_[channel].Rest;
    }

    std::array<float, 4> Rig::Between(size_t channel, const std::array<float, 4>& from, const std::array<float, 4>& to,
                                      float fraction) const
    {
        if (channels_[channel].Kind == EKind::Angles)
            return Numbers(Quaternion::Slerp(Rotation(from), Rotation(to), fraction));
        std::array<float, 4> value{};
        for (size_t i = 0; i < value.size(); ++i)
            value[i] = from[i] + (to[i] - from[i]) * fraction;
        return value;
    }

    void Rig::Mix(Pose& pose, const Pose& other, float fraction) const
    {
        pose.resize(channels_.size());
        for (size_t i = 0; i < pose.size(); ++i)
        {
            // A channel moved in only one of the poses is mixed with its rest value: with a rest
            // of 0 and 1 in the other pose, a fraction of 0.25 gives 0.25.
            const bool isMoved = pose[i].IsMoved || (i < other.size() && other[i].IsMoved);
            if (isMoved)
                pose[i] = {Between(i, ValueOf(pose, i), ValueOf(other, i), fraction), true};
        }
    }

    void Rig::Cover(Pose& pose, const Pose& upper, float weight) const
    {
        pose.resize(channels_.size());
        // Unlike Mix, this leaves alone what the upper pose does not move, instead of drawing it
        // towards rest.
        for (size_t i = 0; i < upper.size(); ++i)
            if (upper[i].IsMoved)
                pose[i] = {Between(i, ValueOf(pose, i), upper[i].Numbers, weight), true};
    }

    void Rig::Keep(Pose& pose, const std::vector<std::string>& names) const
    {
        for (size_t i = 0; i < pose.size(); ++i)
        {
            const auto* target = channels_[i].Target.Get();
            // Compares the name of the object itself, not its path. Only the mark is cleared, and
            // that is enough: ValueOf, Cover and Show pass over the numbers of an unmarked
            // channel.
            pose[i].IsMoved = pose[i].IsMoved && target && std::ranges::find(names, target->Name) != names.end();
        }
    }

    // A channel that no clip animates any more is reset to its rest pose once; after that, code may set it.
    void Rig::Show(const Pose& pose)
    {
        for (size_t i = 0; i < channels_.size(); ++i)
        {
            auto& channel = channels_[i];
            const bool isMoved = i < pose.size() && pose[i].IsMoved;
            if (isMoved || channel.IsShown)
                Write(channel, ValueOf(pose, i));
            channel.IsShown = isMoved;
        }
    }

    void Rig::Write(const Channel& channel, const std::array<float, 4>& value) const
    {
        // The number lies inside the component, which can be gone while its object remains; the
        // pointer must not be used then.
        if (!channel.Target || (channel.Number && !channel.Owner))
            return;
        auto& place = channel.Target->GetTransform();
        switch (channel.Kind)
        {
        case EKind::Position: place.SetLocalPosition({value[0], value[1], value[2]}); break;
        case EKind::Angles: place.SetLocalRotation(Rotation(value)); break;
        case EKind::Scale: place.SetScale({value[0], value[1], value[2]}); break;
        // Mixing gives values between off and on; only more than half counts as on.
        case EKind::Active: channel.Target->SetActive(value[0] > 0.5f); break;
        case EKind::Number: *channel.Number = value[0]; break;
        }
    }
}
