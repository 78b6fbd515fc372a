/*
 * Shows a long list through a small pool of views that are reused as it scrolls. Filling stores
 * the entries and forces a new layout; after that the late frame compares the scroll position with
 * what each cell holds and refills the cells that differ. An entry's index modulo the pool size
 * picks its cell, so the pool size may change only together with a full refill. Selection and
 * marking go out through the two callbacks, which get a view valid just for the moment.
 */
#include "client/heroes/items/EquipmentListController.h"

#include <algorithm>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/widgets/ScrollRectSnap.h"
#include "common/player/goods/PlayerInventory.h"
#include "platform/interface/Placement.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(EquipmentListController)

    namespace
    {
        constexpr float SoundTick = 250; // of scrolling between two ticks
        constexpr float ScrollSeconds = 0.5f;
    }

    void EquipmentListController::OnWake()
    {
        ItemListScroll->OnChange.Add(this, [this](Vector2) { OnItemsSliderChange(); });
        // A drag by the player ends the tween of ScrollTo, which would otherwise pull the list
        // against the finger.
        ItemListScroll->OnBegin.Add(this, [this] { move_.Kill(); });
    }

    void EquipmentListController::OnItemsSliderChange()
    {
        if (std::abs(Scrolled() - lastTick_) <= SoundTick)
            return;
        lastTick_ = Scrolled();
        AudioCollection::UiSlider();
    }

    void EquipmentListController::FillItemsEquipmentTo(std::vector<ArmorItem> items, int places)
    {
        // The date limit is set before the redraw because views compare their piece with it while
        // they are being shown.
        if (const auto& inventory = PlayerModel::I->Inventory)
            EquipmentShowController::OverDate = inventory->GetInventoryOverDate();
        FiltredItems = std::move(items);
        length_ = std::max(static_cast<int>(FiltredItems.size()), places);
        Redraw();
    }

    void EquipmentListController::Redraw()
    {
        // Forgetting the room makes the next pass treat the layout as new, so cells are refilled
        // even where their index has not changed.
        room_ = {};
        LoadNextItems();
    }

    void EquipmentListController::LoadNextItems()
    {
        const Vector2 room{ItemList->Width(), ItemListScroll->GetComponent<Rectangle>()->Height()};
        const bool isNew = room != room_;
        if (isNew)
        {
            room_ = room;
            // Rounds up: 7 entries in 3 columns give 9 / 3 = 3 rows.
            const int rows = (length_ + Columns - 1) / Columns;
            // The tail makes the last row's offset reachable. With 3 rows of step 112 and a room
            // 400 high, the height is 324 + 300 = 624, and 624 - 400 = 224 is just where row 2
            // begins.
            const float tail = EndsAtTop ? std::max(room.Y - RowHeight, 0.0f) : 0;
            ItemList->SetHeight(rows == 0 ? 0 : static_cast<float>(rows) * Step() - Spacing + tail);
            // A shorter list may end above the old scroll position, so the position is pulled back
            // into the new range.
            ItemList->SetPosition(
                {ItemList->Position().X, std::clamp(Scrolled(), 0.0f, std::max(ItemList->Height() - room.Y, 0.0f))});
            // One row more than fits, because a half-scrolled list shows parts of two edge rows. A
            // room 500 high with step 112 gives 5 + 1 = 6 rows. Whole rows keep the pool a
            // multiple of the columns.
            const auto seen = static_cast<size_t>(std::max(ToIntUp(room.Y / Step()) + 1, 1) * Columns);
            for (size_t i = seen; i < cells_.size(); ++i)
                if (cells_[i].View)
                    cells_[i].View->GetObject().DestroyNow();
            cells_.resize(seen);
        }

        // Scrolled by 250 with step 112, row 2 is the first in sight, so 3 columns start at entry
        // 6. Pulled above the top, the list starts at 0.
        const int first = std::max(ToIntDown(Scrolled() / Step()), 0) * Columns;
        // As many consecutive indexes as there are cells hit each cell once. With 18 cells, entry
        // 20 takes cell 2, which entry 2 has left.
        for (int index = first; index < first + std::ssize(cells_); ++index)
            if (auto& cell = cells_[static_cast<size_t>(index) % cells_.size()]; isNew || cell.Index != index)
                ShowCell(cell, index);
        if (auto* snap = isNew ? ItemListScroll->GetComponent<ScrollRectSnap>() : nullptr)
            snap->Init();
    }

    void EquipmentListController::ShowCell(Cell& cell, int index)
    {
        // Noted even for an index past the end, so that a hidden cell is not handled again in each
        // frame.
        cell.Index = index;
        if (index >= length_)
            return Client::Show(cell.View, false);

        if (!cell.View)
        {
            cell.View = Clone(ItemPrefab, {.Parent = &ItemList->GetObject()});
            // Added once, when the view is made. It reads the item at the click, so it stays right
            // after the view has moved on to another entry.
            cell.View->Button->OnClick.Add(this,
                                           [this, view = cell.View]
                                           {
                                               if (OnSelect && view->Item)
                                                   OnSelect(*view);
                                           });
        }
        // Adding one spacing before the division lets the last column end at the edge: 624 wide
        // with 3 columns gives steps of 212 and cells of 200.
        const float width = (room_.X + Spacing) / static_cast<float>(Columns);
        const int row = index / Columns, column = index % Columns;
        auto& area = *cell.View->GetComponent<Rectangle>();
        Placement::Of(EAnchor::TopLeft, {}, {static_cast<float>(column) * width, -static_cast<float>(row) * Step()},
                      {width - Spacing, RowHeight})
            .ApplyTo(area);

        cell.View->SetActive(true);
        cell.View->Show(index < std::ssize(FiltredItems) ? FiltredItems[static_cast<size_t>(index)] : ArmorItem());
        if (OnShow && cell.View->Item)
            OnShow(*cell.View);
    }

    EquipmentShowController* EquipmentListController::ViewOf(const BaseEquipment* item) const
    {
        // A hidden view keeps its last item, hence the check of the index against the length.
        for (const auto& cell : cells_)
            if (item && cell.View && cell.Index < length_ && cell.View->Item && cell.View->Item->_id == item->_id)
                return cell.View;
        return nullptr;
    }

    void EquipmentListController::ScrollTo(const BaseEquipment* item)
    {
        const auto found = std::ranges::find_if(FiltredItems, [item](const ArmorItem& entry)
                                                { return item && entry.Item && entry.Item->_id == item->_id; });
        if (found == FiltredItems.end())
            return;
        // The target is capped at the end of the list, so a row near the bottom may stop below the
        // top edge. The room comes from the last layout.
        const auto row = (found - FiltredItems.begin()) / Columns;
        const float most = std::max(ItemList->Height() - room_.Y, 0.0f);
        move_.Kill();
        ItemListScroll->Stop();
        move_ = Tweens::Move(*ItemList, EAxis::Y, std::min(static_cast<float>(row) * Step(), most), ScrollSeconds);
    }

    void EquipmentListController::ScrollToTop()
    {
        move_.Kill();
        ItemListScroll->Stop();
        ItemList->SetPosition({ItemList->Position().X, 0});
    }
}
