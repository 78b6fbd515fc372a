#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/maths/Curve.h"
#include "platform/maths/Vector3.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    class Object;

    // A call that a clip makes on its way: of an operation, on every component of the animated object that has it.
    struct ClipEvent
    {
        float Time = 0;
        std::string Operation;
        std::optional<int> Number = std::nullopt;
    };

    // What changes with the time: the place of an object, or a number in one of its components.
    struct ClipTrack
    {
        std::string Path;          // from the animated object: "Body/Arm"; empty for itself
        std::string Property;      // Position, Angles, Scale, Active, or "Image.Color.A"
        std::vector<Curve> Curves; // one for each number
    };

    // A movement. Its file tells the values at certain seconds; between them they change smoothly:
    //     Open  Length = 1.5
    //         Events = {0.2 = Creak, 1.5 = Opened(3)}
    //         Frame/Wing
    //             Angles = {0 = (0, 0, 0), 1.5 = (0, 90, 0)}
    //             Image.Color.A = {0 = 1, 1.5 = 0}
    class Clip
    {
    public:
        static constexpr std::string_view Ending = ".clip";
        static Result<Ref<Clip>> Load(const ResourceFile& file);

        std::string Name;
        float Length = 1;
        bool IsLoop = false;
        bool IsShared = false;         // by figures of different builds: each may lack some of what it moves
        std::vector<ClipEvent> Events; // by their time
        std::vector<ClipTrack> Tracks;
        std::vector<Curve> Way; // how the whole figure goes ahead meanwhile, if it does: X, Y and Z

        // For a time that counts on over all rounds.
        float Place(double seconds) const; // within the clip
        Vector3 WayAt(double seconds) const;

        // Makes the calls that lie after one moment and not after the other. A failure in one ends that call only.
        void MakeCalls(Object& object, double from, double to) const;
    };

    // A component that waits for calls of clips names them here, so that stand-ins make them too.
    class IClipListener
    {
    public:
        // With times from 0 to 1, as parts of the length: {{0.5f, "SpawnEffect", 1}}.
        virtual std::vector<ClipEvent> EventsOf(std::string_view clip) const = 0;

    protected:
        ~IClipListener() = default;
    };

    // The clip of that name; or one that moves nothing, takes that long, and makes the calls for which the components
    // of the object wait.
    Ref<const Clip> ClipOrStandIn(const std::string& path, const Object& object, float seconds = 1);
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::Clip>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::Clip>
{
};
