#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    // What a pooled list shows.
    struct IListVievModelData
    {
        int Index = 0;

        virtual ~IListVievModelData() = default;
    };

    // What a row of a pooled list can do: the template's component.
    class IListViewItem
    {
    public:
        virtual int ItemHeight() const = 0;
        virtual void SetItemHeight(int height) = 0;
        virtual void Show(const IListVievModelData& model) = 0;

    protected:
        ~IListViewItem() = default;
    };

    // Marks where a template keeps its spare rows.
    struct ListViewItemPool : Component
    {
        FIELDS_AFTER(Component)
    };

    // A long list in a few rows: what leaves at one end comes in again at the other, with the next data. An invisible
    // rectangle as high as the whole list is dragged, and the rows follow it.
    struct PooledListView : Component
    {
        Link<ScrollView> ScrollRect;
        Link<Rectangle> viewPortT;
        Link<Rectangle> DragDetectionT;
        Link<Rectangle> ContentT;      // the rows' parent
        Link<Object> PoolObjectPrefab; // a row
        std::string DebugData;         // how many data there are
        float itemHeight = 100;        // as long as there are no rows
        int BufferSize = 0;            // rows beyond the visible ones

        FIELDS_AFTER(Component, ScrollRect, viewPortT, DragDetectionT, ContentT, PoolObjectPrefab, itemHeight,
                     BufferSize)

        using Model = Ref<IListVievModelData>;
        std::vector<Model> Data;
        int dataHead = 0; // what the first row shows
        int dataTail = 0; // behind what the last one shows

        void SetUp(std::vector<Model> data);
        void CreateItems(); // a second later, one each frame
        void Resise();

        float ItemHeight(); // of the rows on average
        int TargetVisibleItemCount();
        int TopItemOutOfView();

        void OnBeginDrag();
        void OnDragDetectionPositionChange(Vector2 position);

    private:
        Routine Create();
        void UpdateContentBuffer();
        std::vector<Object*> Rows() const;
        IListViewItem& Show(Object& row, int index) const;
        void MoveContent(float way);

        bool hasData_ = false; // be it an empty list
        float dragDetectionAnchorPreviousY_ = 0;
    };
}
