/*
 * Draws a kind of element from its id as layered pictures, and lets list entries be carried to a
 * board. The first OnDrag makes a copy on the canvas, later ones move it and light the cell that
 * would take it, and OnDragEnd hands the drop to the craft controller or, without one, to
 * DropOnOtherBoard. OnDisable clears the copy and the light for both a drop and a vanished list.
 */
#include "client/craft/board/ElementShadow.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/PointerTrigger.h"

namespace Trelvane::Client
{
    RECORDS(ElementShadow, ElementsAdding)

    void ElementShadow::Show(const std::string& elementId)
    {
        const auto* type = BaseElementTypes::Type(elementId);
        // An unknown id gets the Null picture without layers. A special cube has its own picture
        // and no layers either.
        Im->Sprite = Resources::Load<Sprite>("Elements/" + (type ? elementId : "Null"));
        for (const auto& part : {ImType, ImColor, ImFace})
            part->SetActive(type && type->Type != EElementStructure::SpecialCube);
        // The layers are active only for a known type, so this also keeps the lines below from a
        // null type.
        if (!ImFace->GetObject().IsActiveSelf())
            return;
        ImType->Sprite = Resources::Load<Sprite>("Elements/Types/" + NameOf(type->Type));
        ImColor->Sprite = Resources::Load<Sprite>("Elements/Colors/" + NameOf(type->ColorType));
    }

    void ElementShadow::SetButton(std::function<void()> action)
    {
        if (!action)
            return;
        Im->TakesTouches = true;
        GetObject().GetOrAddComponent<PointerTrigger>().Click.Set([action](const PointerEvent&) { action(); });
    }

    std::string ElementShadow::StockText(int count)
    {
        constexpr int MostCounted = 200;
        // In a quest 201 reads as endless and 200 as 200; outside one the number is always
        // written.
        const bool isEndless = count > MostCounted && CraftController::I && CraftController::I->Quest();
        return isEndless ? "∞" : std::to_string(count);
    }

    void ElementsAdding::Show(const std::string& elementId, int count)
    {
        ElementShadow::Show(elementId);
        elemId = elementId;
        countElements = count;
        Quantity->Content = StockText(count);
    }

    // A copy is carried: the list may be cut off at its edge, or be filled anew meanwhile.
    void ElementsAdding::OnDrag(const PointerEvent& event)
    {
        const auto& craft = CraftController::I;
        // Without a controller the drag goes on, for the other board.
        if (craft && craft->CurrentGameStatus != GameStatus::InProgress)
            return;
        if (!carried_)
        {
            carried_ = Clone(Im, {.Parent = &GetComponentAbove<Canvas>()->GetObject()});
            carried_->TakesTouches = false;
            carried_->Area().SetAnchor({0.5f, 0.5f});
            // A square as high as a cell at the field's zoom: 150 by 150 at a zoom of 1.5.
            carried_->Area().SetSize(CellCover::Size.Y * Vector2{1, 1} * (craft ? craft->Field->Zoom() : 1));
        }
        carried_->GetTransform().SetPosition({event.Position.X, event.Position.Y, 0});
        // An empty set puts out the light when the pointer leaves the field or the cell can't take
        // an element.
        if (craft)
            craft->Field->LightOnly(craft->Field->Covers(event.Position) &&
                                            craft->CanPlace(craft->Field->Nearest(event.Position))
                                        ? Board::Places{craft->Field->Nearest(event.Position)}
                                        : Board::Places());
    }

    void ElementsAdding::OnDragEnd(const PointerEvent& event)
    {
        if (!carried_)
            return;
        OnDisable();
        if (const auto& craft = CraftController::I)
        {
            // A drop beside the field has no effect, and the count is not changed here in either
            // case.
            if (craft->Field->Covers(event.Position))
                craft->AnotherOpenElementAddPanel(craft->Field->Nearest(event.Position), std::string(elemId));
            return;
        }
        // The count goes down only once the other board has taken the element.
        if (!DropOnOtherBoard || !DropOnOtherBoard(elemId, event.Position))
            return;
        Quantity->Content = std::to_string(--countElements);
        if (countElements < 1)
            GetObject().Parent()->SetActive(false);
    }

    void ElementsAdding::OnDisable()
    {
        // Also runs when the list is hidden during a drag, since the copy hangs on the canvas and
        // would not be hidden with it.
        if (!carried_)
            return;
        std::exchange(carried_, nullptr)->DestroyObject();
        if (CraftController::I && CraftController::I->Field)
            CraftController::I->Field->LightOnly({});
    }
}
