#pragma once

#include <cstdint>

#include "platform/drawing/Picture.h"

namespace Trelvane::Platform
{
    // A picture that fills the whole screen: its edges are cut where the screen has another shape.
    class Backdrop
    {
    public:
        explicit Backdrop(const Picture& picture); // needs an open window
        ~Backdrop();
        Backdrop(const Backdrop&) = delete;

        void Draw(int screenWidth, int screenHeight) const;

    private:
        uint32_t texture_ = 0;
        uint32_t program_ = 0;
        float shape_;
    };
}
