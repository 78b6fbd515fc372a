#pragma once

#include "platform/navigation/Navigation.h"

namespace Trelvane::Platform
{
    // Keeps walkers away from its place while it is on. They find their way around it as soon as its tiles are built
    // anew beside the main thread; that it has moved is seen within a quarter of a second.
    class NavObstacle final : public Component
    {
    public:
        FIELDS_AFTER(Component, Center, Size, IsRound)

        Vector3 Center{0, 1, 0};
        Vector3 Size{1, 2, 1};
        bool IsRound = false; // as wide as its size in x

        NavBlock Block() const;

        void OnEnable() override;
        void OnDisable() override;

    private:
        Link<Navigation> navigation_;
    };
}
