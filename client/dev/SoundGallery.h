#pragma once

#include <string>
#include <vector>

#include "platform/objects/Component.h"
#include "platform/sound/SoundClip.h"

namespace Trelvane::Client
{
    // The gallery's page of sounds: a button for each plays it, and what the game asks for in vain stands on top.
    //     SHOTS=/tmp build/test/bin/test-client --gtest_filter='SoundGallery*'
    struct SoundGallery : Component
    {
        struct Exhibit
        {
            std::string Path;
            Ref<SoundClip> Clip; // none: it is missing
        };

        FIELDS_AFTER(Component)
        OPERATIONS(&SoundGallery::Show)

        void Show(); // in place of its object's children

        // All that lies below "Audio", and all that the catalogue, the themes and the tutorial can ask for.
        static std::vector<Exhibit> Sounds();
    };
}
