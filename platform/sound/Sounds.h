#pragma once

#include <string>
#include <string_view>

#include "platform/maths/Vector3.h"

namespace Trelvane::Platform
{
    class SoundSource;

    struct OneShot
    {
        std::string Group = "Master"; // of the mixer
        float Volume = 1;
        float Pitch = 1;
        bool SkipsWhilePlaying = false; // nothing begins while a clip of the same name is on its way
    };

    // Single sounds by the paths of their clips. Each plays on a source of its own that goes with it.
    class Sounds
    {
    public:
        static SoundSource* Play(std::string_view path, const OneShot& shot = {}); // nullptr when it was skipped
        static SoundSource* PlayAt(std::string_view path, Vector3 point, float maxDistance, const OneShot& shot = {});
    };
}
