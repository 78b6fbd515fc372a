/*
 * Turns presses on a cell into clicks or, with the Slot2 perk, into engraving by a long press.
 * Without the perk the click goes out on pressing; with it, on release, as the press may still
 * become a hold. Hold fills the ring that all cells share, and EndPress clears IsPress, so the
 * release after an engraving does not click too.
 */
#include "client/craft/board/CellCover.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    RECORDS(CellCover)

    namespace
    {
        constexpr float RingFrom = 0.3f, EngravesAt = 1; // seconds of the press
    }

    void CellCover::OnPointerDown(const PointerEvent&)
    {
        const auto& craft = CraftController::I;
        if (!craft)
            return;
        if (!craft->HasPerk("Slot2"))
            return craft->ClickOnCell(Place());
        IsPress = true;
        if (craft->CanEngrave(Place()))
            hold_ = Run(Hold());
    }

    Routine CellCover::Hold()
    {
        auto& craft = *CraftController::I;
        auto& ring = *craft.Field->FillObjForModule;
        ring.GetTransform().SetPosition(GetTransform().Position());
        ring.FillAmount = 0;
        ring.SetActive(true);
        // Goes on until a second has passed and the cell is also Free.
        for (PressTime = 0; PressTime < EngravesAt || !craft.Has(Place(), GridStatusTypes::Free);)
        {
            co_await NextFrame();
            const float before = std::exchange(PressTime, PressTime + Clock::FrameSeconds());
            // Comparing both times plays the sound once, in the frame that crosses 0.3.
            if (before <= RingFrom && PressTime > RingFrom)
                AudioCollection::PlayUIsound("Game/yellow_circle");
            // The seconds serve directly as the fill, which works because EngravesAt is 1.
            ring.FillAmount = PressTime > RingFrom ? PressTime : 0;
        }
        if (craft.TryEngrave(Place()))
            OnCreateModule(*this);
        EndPress();
    }

    void CellCover::EndPress()
    {
        hold_.Stop();
        IsPress = false;
        PressTime = 0;
        CraftController::I->Field->FillObjForModule->SetActive(false);
    }

    void CellCover::OnPointerUp(const PointerEvent&)
    {
        if (!CraftController::I || !IsPress)
            return;
        EndPress();
        CraftController::I->ClickOnCell(Place());
    }

    void CellCover::OnPointerEnter(const PointerEvent& event)
    {
        if (CraftController::I && !event.Dragged && CraftController::I->CanPlace(Place()))
            Glow->SetActive(true);
    }

    void CellCover::OnPointerExit(const PointerEvent& event)
    {
        if (!event.Dragged)
            Glow->SetActive(false);
    }
}
