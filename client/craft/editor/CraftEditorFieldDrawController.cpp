/*
 * Fills BorderUI with a stage's border sprites and, when the quest names one, a backdrop prefab of
 * two parts. Each call starts by destroying BorderUI's children, so it redraws the whole picture
 * and adds nothing to an earlier one. The grid callback turns cell positions into coordinates for
 * both the borders and the backdrop.
 */
#include "client/craft/editor/CraftEditorFieldDrawController.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/BoardField.h"
#include "client/craft/board/CraftBackGroundPartController.h"

namespace Trelvane::Client
{
    RECORDS(CraftEditorFieldDrawController)

    void CraftEditorFieldDrawController::DrawField(const std::function<Vector2(Position)>& grid,
                                                   const std::vector<BorderPosition>& borders,
                                                   const RecieptBackground* background)
    {
        BorderUI->DestroyChildrenNow();
        for (const auto& piece : borders)
            if (piece.BorderType != BorderTypesE::None)
                GlobalTime::CreateImage(grid({piece.X, piece.Y}), *BorderUI, BoardField::BorderSprite(piece.BorderType))
                    .Area()
                    .SetSize(CellCover::Size);

        // A null background or an empty name ends here with only the borders drawn. A backdrop
        // from an earlier call was a child of BorderUI and went with the clearing above.
        if (!background || background->Name.empty())
            return;
        if (CraftBackGroundPartController::I)
            CraftBackGroundPartController::I->DestroyObject();
        auto* backdrop = Clone(
            Templates::Find<CraftBackGroundPartController>("Craft/Prefabs/Background/" + background->Name + "Pref"),
            {.Parent = BorderUI, .Pose = EPose::Zero});
        if (!backdrop)
            return;
        const auto left = grid({background->Part1X, background->Part1Y}),
                   right = grid({background->Part2X, background->Part2Y});
        backdrop->LeftPart->SetPosition({left.X, left.Y, 0});
        backdrop->RightPart->SetPosition({right.X, right.Y, 0});
    }
}
