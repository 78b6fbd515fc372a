#pragma once

#include <cstdint>

namespace Trelvane::Platform
{
    class Camera;
    class Light;
    class SunShadow;

    // What all shaders of the world know of a picture: the camera, the light and the fog.
    class FrameValues
    {
    public:
        FrameValues() = default;
        ~FrameValues();
        FrameValues(const FrameValues&) = delete;

        static const Light* Sun(); // the strongest; nullptr without any

        void Send(const Camera& camera, const SunShadow* shadow);

    private:
        uint32_t buffer_ = 0;
    };
}
