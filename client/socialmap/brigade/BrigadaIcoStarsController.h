#pragma once

#include <vector>

#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // A lock with the stars that open it.
    struct BrigadaIcoStarsController : Component
    {
        static constexpr Color Colors[]{
            {0, 0, 0, 0}, {0, 0, 1, 1}, {1, 0.92156863F, 0.015686275F, 1}, {1, 0, 1, 1}, {1, 0, 0, 1}};

        Required<Image> Ico;
        std::vector<Link<Image>> Stars;

        FIELDS_AFTER(Component, Ico, Stars)

        void ShowStars(int s) { ShowStars(Stars, s); }

        // More stars than there are images give the last ones the next colour.
        static void ShowStars(const std::vector<Link<Image>>& stars, int s);
    };
}
