#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/Result.h"

namespace Trelvane::Platform
{
    // Pixels of four bytes (red, green, blue, alpha), the top row first.
    struct Picture
    {
        int Width = 0;
        int Height = 0;
        std::vector<uint8_t> Pixels;

        static Result<Picture> LoadPng(const std::string& path);

        // Writes beside the file first, so that a reader never sees half a picture.
        bool SavePng(const std::string& path) const;
    };
}
