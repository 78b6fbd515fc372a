#pragma once

#include <cstdint>

#include "platform/world/DrawList.h"

namespace Trelvane::Platform
{
    class Camera;
    class Light;

    // How far the sun's light comes around what a camera sees.
    class SunShadow
    {
    public:
        SunShadow() = default;
        ~SunShadow();
        SunShadow(const SunShadow&) = delete;

        // False when shadows are switched off.
        bool Draw(const Camera& camera, const Light& sun);

        void Bind() const; // for the shaders

        const Matrix& ToTexture() const { return toTexture_; } // from the world
        float Strength() const { return 0.85f; }
        int Calls() const { return casters_.Calls(); }

    private:
        void Create(int size);

        DrawList casters_;
        Matrix toTexture_;
        uint32_t frame_ = 0;
        uint32_t texture_ = 0;
        int size_ = 0;
    };
}
