#pragma once

#include "common/craft/BaseQuestReciept.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Draws a stage's border pieces and a quest's backdrop over the level editor's grid.
    struct CraftEditorFieldDrawController : Component
    {
        static inline Link<CraftEditorFieldDrawController> I;

        Required<Object> BorderUI;
        FIELDS_AFTER(Component, BorderUI)

        // grid answers where a cell is in the world.
        void DrawField(const std::function<Vector2(Position)>& grid, const std::vector<BorderPosition>& borders,
                       const RecieptBackground* background);

        void OnWake() override { I = this; }
    };
}
