#pragma once

#include <string>

#include "platform/drawing/Picture.h"

namespace Trelvane::Platform
{
    // Small files for many pictures; what shines through is lost.
    class JpegFile
    {
    public:
        // Quality 1 to 100. Empty when it went well, else the reason. On any thread.
        static std::string Write(const Picture& picture, const std::string& path, int quality);
    };
}
