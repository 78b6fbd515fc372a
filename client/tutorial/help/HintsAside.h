#pragma once

#include <vector>

namespace Trelvane::Platform
{
    class Graphic;
}

namespace Trelvane::Client
{
    // The hints lie above all: for its lifetime one can ask what is touched below them.
    class HintsAside
    {
    public:
        HintsAside();
        ~HintsAside();
        HintsAside(const HintsAside&) = delete;
        HintsAside& operator=(const HintsAside&) = delete;

    private:
        std::vector<Graphic*> graphics_;
    };
}
