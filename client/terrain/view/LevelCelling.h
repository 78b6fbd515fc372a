/*
 * Describes one ceiling and lets others switch its drawing. HiderObject2 reads levelIndex both as
 * the floor underfoot and as the height of a ceiling overhead, so both uses must share one
 * numbering.
 */
#pragma once

#include "platform/objects/Component.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    // The ceiling of a storey.
    struct LevelCelling final : Component
    {
        int levelIndex = 0;
        bool isDoor = false;
        bool isPortal = false;
        int myIndex = 0;
        int targetIndex = 0;
        Link<MeshRenderer> MR; // none: its own

        FIELDS_AFTER(Component, levelIndex, isDoor, isPortal, myIndex, targetIndex, MR)

        void Show(bool show) const;
    };
}
