#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A post, a piece of wall or a plate that the player may choose to build.
    struct GostWall : Component
    {
        bool IsStolb = false;      // a post or a plate
        bool IsHorisontal = false; // turned by a right angle
        bool IsMain = false;       // the dummy itself

        FIELDS_AFTER(Component)

        void OnNewGostWall(bool isStolb, bool horisontal);
        void OnClickPreBuild(); // a tap
        bool IsSelected() const { return _isSelected; }
        void SetSelected(bool isSelected);

        void OnDestroy() override;

    private:
        bool _isSelected = false;
    };
}
