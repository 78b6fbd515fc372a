#pragma once

#include <functional>
#include <vector>

#include "client/heroes/items/ArmorItem.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "common/equipment/BaseEquipment.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/ScrollView.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // A list or grid of items of any length. It has views only for the rows that are seen: one that leaves at one end
    // comes in at the other with the next entry, so nobody may keep a view for an item.
    struct EquipmentListController : Component
    {
        Required<Rectangle> ItemList; // what is scrolled
        Required<ScrollView> ItemListScroll;
        Required<EquipmentShowController> ItemPrefab;
        int Columns = 1;
        float RowHeight = 100;
        float Spacing = 12;
        bool EndsAtTop = false; // even the last row can be scrolled to the top

        FIELDS_AFTER(Component, ItemList, ItemListScroll, ItemPrefab, Columns, RowHeight, Spacing, EndsAtTop)

        std::vector<ArmorItem> FiltredItems;
        std::function<void(EquipmentShowController&)> OnSelect;
        std::function<void(EquipmentShowController&)> OnShow; // a view has got its entry: time to mark it

        // Empty places fill it up to a length. The list stays where it is scrolled to.
        void FillItemsEquipmentTo(std::vector<ArmorItem> items, int places = 0);
        void Clear() { FillItemsEquipmentTo({}); }
        void Redraw(); // what is seen

        EquipmentShowController* ViewOf(const BaseEquipment* item) const; // while it is seen
        void ScrollTo(const BaseEquipment* item); // to the top; nothing for one that is not listed
        void ScrollToTop();

        void OnWake() override;
        void OnLateFrame() override { LoadNextItems(); }

    private:
        struct Cell
        {
            Link<EquipmentShowController> View;
            int Index = -1; // of the entry that it shows
        };

        void LoadNextItems();
        void ShowCell(Cell& cell, int index);
        void OnItemsSliderChange();
        float Scrolled() const { return ItemList->Position().Y; }
        float Step() const { return RowHeight + Spacing; }

        std::vector<Cell> cells_; // an entry's cell is its index modulo their number
        int length_ = 0;          // with the empty places
        Vector2 room_;            // that the cells were laid out for
        float lastTick_ = 0;
        Tween move_;
    };
}
