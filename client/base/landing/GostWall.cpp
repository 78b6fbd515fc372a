/*
 * Lets the player choose one ghost of a planned wall by a tap and keeps its looks, its neighbours
 * and the price in step with that choice. Everything passes through SetSelected: choosing grows
 * further ghosts by way of GostWalls and hangs a cancel picture, and giving up the choice takes
 * both away again.
 */
#include "client/base/landing/GostWall.h"

#include "base/Records.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/landing/GostWalls.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "platform/navigation/Navigation.h"

namespace Trelvane::Client
{
    RECORDS(GostWall)

    void GostWall::OnNewGostWall(bool isStolb, bool horisontal)
    {
        IsStolb = isStolb;
        IsHorisontal = horisontal;
        // A new ghost isn't selected yet, so this only gives it a material and returns early. That
        // is also why growing ghosts doesn't set off further growth.
        SetSelected(false);
        Navigation::SetObstacles(GetObject(), false);
    }

    void GostWall::OnDestroy()
    {
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(GetTransform());
    }

    void GostWall::OnClickPreBuild()
    {
        // The dummy itself can be chosen only where landing is possible; grown ghosts were tested
        // when they were made.
        if (IsMain && !CapsuleManager::I->IsPosibleLand())
            return;
        SetSelected(true);
        if (!IsStolb)
            return;
        // Two chosen posts get the piece between them for free. With a chosen post at x = 2, a tap
        // on the one at x = 0 also selects the piece at x = 1.
        const auto place = GetTransform().Position();
        for (const auto side : GlobalGridController::Sides)
        {
            const auto* next = GostWalls::GetWall(place + side * (2 * GostWalls::WallSize));
            auto* between = GostWalls::GetWall(place + side * GostWalls::WallSize);
            if (next && next->IsSelected() && between)
                between->SetSelected(true);
        }
    }

    void GostWall::SetSelected(bool isSelected)
    {
        // The material is set before the early return, so a call that changes nothing still
        // repaints the ghost.
        GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(isSelected || IsMain ? GostWalls::SelectedMaterial()
                                                                                     : Materials::I->BuildWall);
        if (std::exchange(_isSelected, isSelected) == isSelected)
            return;

        // The kind is turned round: a post grows pieces and posts, a piece grows the posts at its
        // ends.
        const auto place = GetTransform().Position();
        if (isSelected)
            GostWalls::AddNewGostWallsByType(place, !IsStolb, !IsHorisontal);
        else
            for (const auto side : GlobalGridController::Sides)
                GostWalls::RemoveGostWall(place, side);

        // Tapping the picture comes back here with false, which removes the picture in the branch
        // below.
        if (UIImages::I && isSelected)
            UIImages::I->ShowFloatImage(GetTransform(), Sprites::Get(&Sprites::Cancel), AudioCollection::BuildWall,
                                        Lifetime(this).Guard([this] { SetSelected(false); }), false);
        else if (UIImages::I)
            UIImages::I->RemoveFloatImage(GetTransform());
        if (UIObjects::IsActive<DefenceUIController>())
            UIObjects::Defence()->UpdatePriceText();
    }
}
