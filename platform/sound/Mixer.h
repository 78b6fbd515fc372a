#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/OrderedMap.h"

namespace Trelvane::Platform
{
    // Sounds that are made louder or quieter together.
    struct MixerGroup
    {
        std::string Name;
        std::string Above;   // the group that it goes through; empty for the last one
        std::string Control; // the name under which its level is set
        float Trim = 0;      // decibels on top of that level

        FIELDS(Name, Above, Control, Trim)
    };

    // How loud every sound may be. Its groups and snapshots are written in Audio/Mixer among the assets. Levels are
    // in decibels: 0 leaves a sound as it is, -80 and less is silence.
    class Mixer
    {
    public:
        static constexpr float Silence = -80;

        static void SetLevel(std::string_view control, float decibels); // an unknown control is logged
        static float Level(std::string_view control);

        // Shifts the groups as the snapshot says, beside what the controls say, and ends the one before.
        static void SwitchTo(std::string_view snapshot);

        // By how much a sound of this group is multiplied.
        static float Gain(std::string_view group);

        static float ToGain(float decibels);
    };
}
