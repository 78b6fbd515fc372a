#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // All pictures and objects of the game on one page, what is missing on top. For developers:
    //     SHOTS=/tmp build/test/bin/test-client --gtest_filter='*Gallery*'
    struct Gallery : Platform::Component
    {
        struct Exhibit
        {
            std::string Name;
            Ref<Platform::Sprite> Picture; // none: it is missing
        };

        FIELDS_AFTER(Component)
        OPERATIONS(&Gallery::ShowPictures, &Gallery::ShowTemplates)

        void ShowPictures();
        void ShowTemplates(); // photographed one by one: takes some seconds

        static std::vector<Exhibit> Pictures(); // of the game's values, as the screens look them up
        static std::vector<Exhibit> Templates();

    private:
        void Show(const std::string& title, std::vector<Exhibit> exhibits);
    };
}
