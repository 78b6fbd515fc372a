/*
 * Links a scene object and a Building record both ways: the component holds the record, and the
 * record's View points back to the component. Show makes the link and, for a plate, also enters
 * the record in its grid cell. OnDestroy undoes both, but only while the record still points here.
 */
#include "client/base/buildings/WallView.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(WallView)

    WallView* WallView::Of(const Building& wall)
    {
        return dynamic_cast<WallView*>(static_cast<Component*>(wall.View));
    }

    void WallView::Show(const Ref<Building>& wall)
    {
        // Releases the old record first, or its View would go on pointing to an object that shows
        // another one.
        if (wall_)
            BuildingExt::SetView(*wall_, nullptr);
        wall_ = wall;
        BuildingExt::SetView(*wall_, this);
        if (wall->Id == EBuilding::ZPlate || wall->Id == EBuilding::EcoPlate)
            if (auto* cell = GlobalGridController::GetSetCell(ServerComponentsExt::GetPosition(*wall)))
            {
                cell->Plate = wall;
                if (GlobalGridController::_active) // else its terra is probed when the player next builds
                    GlobalGridController::SetShowGridPoint(cell->Center);
            }
    }

    void WallView::OnDestroy()
    {
        // A record that another WallView has shown since then points to that one, and its link
        // must stay.
        if (!wall_ || Of(*wall_) != this)
            return;
        BuildingExt::SetView(*wall_, nullptr);
        if (auto* cell = GlobalGridController::GetCell(*wall_); cell && cell->Plate == wall_)
            cell->Plate = nullptr;
    }
}
