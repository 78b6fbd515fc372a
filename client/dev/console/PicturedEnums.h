#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"

namespace Trelvane::Client
{
    // An enumeration of the rules whose members have a picture and a text each.
    struct PicturedEnum
    {
        struct Member
        {
            std::string Name;
            std::string Text; // as the player reads it
            Ref<Sprite> Picture;
        };

        std::string Name;
        std::vector<Member> (*Members)();

        static const std::vector<PicturedEnum>& All(); // by name
    };
}
