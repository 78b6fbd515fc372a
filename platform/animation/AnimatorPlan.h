#pragma once

#include "base/OrderedMap.h"
#include "platform/animation/AnimatorName.h"
#include "platform/animation/StateBehaviour.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/TemplateText.h"

namespace Trelvane::Platform
{
    // The states of an animated object and what leads from one to the other, as a person writes it:
    //
    //     Door  Triggers = [Open, Close]  Bools = {IsLocked = false}  Ints = {Force = 0}  Floats = {Speed = 1}
    //         Base                                          // a layer; its first state is the one to begin with
    //             Closed
    //                 Opening  When = "Open, not IsLocked"  // a transition out, and its conditions
    //             Opening  Clip = Doors/Open  SpeedBy = Speed
    //                 + DoorSound  Volume = 0.5             // a behaviour
    //                 Opened  At = 1                        // after the whole clip
    //             Opened                                    // without a clip all stays as it was
    //             Walking  By = Speed  Clips = {0 = Units/Idle, 1 = Units/Walk, 3 = Units/Run}
    //             Any                                       // transitions out of every state
    //                 Closed  When = "Force > 5"  Fade = 0.3
    //         Hands  Weight = 0.5                           // a layer over the first
    //
    struct AnimatorPlan
    {
        static constexpr std::string_view Ending = ".animator";
        static Result<Ref<AnimatorPlan>> Load(const ResourceFile& file);

        enum class ETest
        {
            Is, // a trigger or flag that is set
            Not,
            Less,
            Greater,
            Equal
        };

        struct Condition
        {
            AnimatorName Parameter;
            ETest Test;
            float Value;
        };

        struct Way
        {
            std::string When;        // all of them: "Open, not IsLocked, Speed > 1"
            std::optional<float> At; // how much of the clip has to be over; 1 is all, 2 the second round
            float Fade = 0.1f;       // seconds in which one state becomes the other

            FIELDS(When, At, Fade)

            std::string To;
            std::vector<Condition> Conditions;
        };

        struct Behaviour
        {
            const StateBehaviourClass* Class;
            std::vector<TemplateField> Fields;
        };

        struct State
        {
            std::string Clip;
            std::string By;                             // the number that chooses among Clips, and mixes two neighbours
            OrderedMap<std::string, std::string> Clips; // by that number
            float Speed = 1;
            std::string SpeedBy;  // a number with which it is multiplied
            bool IsFinal = false; // a death: triggers are lost in it, and only Play or Fade lead out

            FIELDS(Clip, By, Clips, Speed, SpeedBy, IsFinal)

            std::string Name;
            std::vector<std::pair<float, std::string>> Mixed; // Clips, by their numbers
            std::vector<Way> Ways;
            std::vector<Behaviour> Behaviours;
        };

        struct Layer
        {
            float Weight = 1;
            std::vector<std::string> Parts; // the names of the objects that it moves; none: all

            FIELDS(Weight, Parts)

            std::string Name;
            std::vector<State> States;
            std::vector<Way> AnyWays;

            const State* Find(std::string_view name) const;
        };

        std::vector<std::string> Triggers;
        OrderedMap<std::string, bool> Bools;
        OrderedMap<std::string, int> Ints;
        OrderedMap<std::string, float> Floats;

        FIELDS(Triggers, Bools, Ints, Floats)

        std::string Name;
        std::string File;
        std::vector<Layer> Layers;

        bool HasTrigger(AnimatorName name) const;
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::AnimatorPlan>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::AnimatorPlan>
{
};
