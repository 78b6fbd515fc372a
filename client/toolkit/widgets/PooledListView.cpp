/*
 * Shows a long data list with a small set of rows that are used again while scrolling. SetUp comes
 * before CreateItems: it clears the rows and stores the data, then the routine Create hooks the
 * scroll events and clones rows, one per frame. A drag of DragDetectionT moves ContentT by the
 * same distance, and UpdateContentBuffer carries a row from one end to the other. dataHead and
 * dataTail bound the shown data and move together, so their difference stays the number of rows.
 */
#include "client/toolkit/widgets/PooledListView.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/toolkit/Log.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(ListViewItemPool, PooledListView)

    void PooledListView::SetUp(std::vector<Model> data)
    {
        // The rows go at once, because Create counts the children to decide how many are still to
        // be made.
        ContentT->GetObject().DestroyChildrenNow();
        Data = std::move(data);
        hasData_ = true;
        dataHead = dataTail = 0;
        DebugData = std::to_string(Data.size());
    }

    void PooledListView::CreateItems()
    {
        Run(Create());
    }

    Routine PooledListView::Create()
    {
        co_await Seconds{1};
        // Removing first keeps a second CreateItems from subscribing the same handler twice.
        ScrollRect->OnChange.Remove(this, &PooledListView::OnDragDetectionPositionChange);
        ScrollRect->OnChange.Add(this, &PooledListView::OnDragDetectionPositionChange);
        ScrollRect->OnBegin.Remove(this, &PooledListView::OnBeginDrag);
        ScrollRect->OnBegin.Add(this, &PooledListView::OnBeginDrag);
        Resise();
        if (Data.empty())
            Log::Error("PooledListView data.Length == 0");

        while (ContentT->GetObject().ChildCount() < TargetVisibleItemCount() + BufferSize &&
               dataTail < static_cast<int>(Data.size()))
        {
            auto* row = Clone(PoolObjectPrefab.Get(), {.Parent = &ContentT->GetObject()});
            if (!row)
            {
                Log::Error("PooledListView itemGO ==null");
                co_return;
            }
            row->SetActive(true);
            row->GetTransform().SetScale(1);
            Show(*row, dataTail++);
            co_await NextFrame{};
        }
    }

    void PooledListView::Resise()
    {
        if (!hasData_)
            Log::Error("data==NULL");
        DragDetectionT->SetHeight(ItemHeight() * static_cast<float>(Data.size()));
    }

    std::vector<Object*> PooledListView::Rows() const
    {
        std::vector<Object*> rows;
        for (const auto& row : ContentT->GetObject().Children())
            if (!row->IsDestroyed())
                rows.push_back(row.get());
        return rows;
    }

    float PooledListView::ItemHeight()
    {
        const auto rows = Rows();
        if (rows.empty())
            return itemHeight;
        float sum = 0;
        for (const auto* row : rows)
            sum += row->GetComponent<Rectangle>()->Height();
        // The average is kept for times without rows: heights 80 and 120 give 100, and 50 data
        // then make DragDetectionT 5000 high.
        return itemHeight = sum / static_cast<float>(rows.size());
    }

    int PooledListView::TargetVisibleItemCount()
    {
        return std::max(ToIntUp(viewPortT->Height() / ItemHeight()), 0);
    }

    int PooledListView::TopItemOutOfView()
    {
        return ToIntUp(ContentT->Position().Y / ItemHeight());
    }

    void PooledListView::OnBeginDrag()
    {
        dragDetectionAnchorPreviousY_ = DragDetectionT->Position().Y;
    }

    void PooledListView::OnDragDetectionPositionChange(Vector2)
    {
        const float now = DragDetectionT->Position().Y;
        MoveContent(now - dragDetectionAnchorPreviousY_);
        UpdateContentBuffer();
        dragDetectionAnchorPreviousY_ = now;
    }

    void PooledListView::UpdateContentBuffer()
    {
        const auto rows = Rows();
        if (rows.empty())
            return;
        const int above = TopItemOutOfView();
        // With BufferSize 2, three rows above the view, dataHead 0 and dataTail 7, the first row
        // goes to the end and shows data 7; the bounds become 1 and 8. Moving the content by that
        // row's height makes up for the place it left at the top. With exactly two rows above,
        // nothing moves.
        if (above > BufferSize && dataTail < static_cast<int>(Data.size()))
        {
            rows.front()->SetSiblingIndex(ContentT->GetObject().ChildCount() - 1);
            const auto& shown = Show(*rows.front(), dataTail);
            MoveContent(-static_cast<float>(shown.ItemHeight()));
            ++dataHead;
            ++dataTail;
        }
        else if (above < BufferSize && dataHead > 0)
        {
            rows.back()->SetSiblingIndex(0);
            // Both indices step back first, since dataHead names data already on show: from 1 and
            // 8 they become 0 and 7, and the moved row shows 0.
            --dataHead;
            --dataTail;
            const auto& shown = Show(*rows.back(), dataHead);
            MoveContent(static_cast<float>(shown.ItemHeight()));
        }
    }

    IListViewItem& PooledListView::Show(Object& row, int index) const
    {
        auto* item = row.GetComponent<IListViewItem>();
        if (!item)
            throw std::logic_error("a row of a pooled list is no IListViewItem: " + row.Name);
        item->Show(*Data.at(static_cast<size_t>(index)));
        return *item;
    }

    void PooledListView::MoveContent(float way)
    {
        const auto at = ContentT->Position();
        ContentT->SetPosition({at.X, at.Y + way});
    }
}
