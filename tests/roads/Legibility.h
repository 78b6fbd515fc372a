#pragma once

#include <functional>
#include <vector>

#include "platform/drawing/Picture.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Roads
{
    // How well the texts and signs of a screen can be read, measured on its pixels: the game is drawn once more without
    // them, so that all that lies under them, their tints and outlines count.
    class Legibility
    {
    public:
        struct Finding
        {
            Platform::Link<Platform::Graphic> What;
            float Contrast; // between the sign and its ground, from 1 to 21
            float Size;     // of letters, in units of a screen whose shorter side has 1080
        };

        static std::vector<Finding> Measure(const std::function<Platform::Picture()>& draw,
                                            const std::vector<Platform::Link<Platform::Text>>& texts,
                                            const std::vector<Platform::Link<Platform::Image>>& signs);

    private:
        static float ContrastOf(const Platform::Graphic& what, const Platform::Rect& local,
                                const Platform::Picture& with, const Platform::Picture& without);
    };
}
