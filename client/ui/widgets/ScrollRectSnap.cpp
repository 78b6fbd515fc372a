/*
 * Finds the row nearest to a mark when a drag ends, and slides the list to a row on request.
 * OnEndDrag stops the scrolling and calls Snap, which moves nothing itself but raises
 * OnReposition; RepositionItems does the moving. The two share ManualUpdate, which keeps Snap
 * silent during a slide. The links in items_ are cached, so GetChilds has to run again after rows
 * are added.
 */
#include "client/ui/widgets/ScrollRectSnap.h"

#include "base/Records.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ScrollRectSnap)

    namespace
    {
        float FirstChildHeight(const Object& parent)
        {
            const auto* child = parent.Child(0);
            const auto* area = child ? child->GetComponent<Rectangle>() : nullptr;
            return area ? area->Height() : 0;
        }

        // The share of a row by which the slide stops short.
        float OffsetFor(const IEntity* data)
        {
            if (dynamic_cast<const BaseWeapon*>(data))
                return 0.005f;
            if (dynamic_cast<const BaseArmor*>(data) || dynamic_cast<const BaseModule*>(data))
                return 0.01f;
            return dynamic_cast<const BaseElement*>(data) ? 0.05f : 0.5f;
        }
    }

    void ScrollRectSnap::OnWake()
    {
        ScrollPanel->OnEnd.Add(this, &ScrollRectSnap::OnEndDrag);
    }

    void ScrollRectSnap::GetChilds()
    {
        items_.clear();
        for (const auto& child : ItemsRoot->GetObject().Children())
            items_.emplace_back(child->GetComponent<Rectangle>());
    }

    void ScrollRectSnap::OnEndDrag()
    {
        ScrollPanel->Stop();
        Snap();
    }

    void ScrollRectSnap::Snap()
    {
        if (ManualUpdate)
            return;
        if (items_.empty())
            GetChilds();
        int nearest = -1;
        float best = std::numeric_limits<float>::max();
        for (int i = 0; const auto& item : items_)
        {
            // A row that is gone makes the whole list stale: it is read again and no row is
            // reported this time.
            if (!item)
                return GetChilds();
            if (!item->IsActive())
            {
                // Hidden rows are passed over but still counted, since the index must stay that of
                // items_.
                ++i;
                continue;
            }
            const auto& place = item->GetTransform();
            // Half the scaled height is taken off the position, which treats it as the row's top
            // edge. The height is that of the row's first child, not of the row.
            const float middle = place.Position().Y - FirstChildHeight(item->GetObject()) * place.WorldScale().Y / 2;
            if (const float distance = std::abs(Center->GetTransform().Position().Y - middle); distance < best)
            {
                best = distance;
                nearest = i;
            }
            ++i;
        }
        if (nearest >= 0)
            OnReposition(nearest, items_[static_cast<size_t>(nearest)]->GetObject());
    }

    void ScrollRectSnap::RepositionItems(int n, const IEntity* data, std::function<void()> onEndAction)
    {
        ManualUpdate = true;
        auto& root = ItemsRoot->GetObject();
        auto& place = *root.GetComponent<Rectangle>();
        // The layout is brought up to date first, because the height read below depends on it.
        LayoutGroup::Rebuild(root);
        if (root.ChildCount() == 0)
        {
            Tweens::Move(place, EAxis::Y, 0, 0.1f);
            return;
        }
        const float step = FirstChildHeight(root) + Spacing;
        // With a child height of 90 and Spacing 10 a step is 100, so row 2 slides to 199 for
        // armour (2 - 0.01) and to 150 when data is null (2 - 0.5).
        Tweens::Move(place, EAxis::Y, step * (static_cast<float>(n) - OffsetFor(data)), 0.2f)
            .OnDone(this,
                    [this, then = std::move(onEndAction)]
                    {
                        // The flag falls before the callback runs, so that the callback can snap,
                        // or start another slide whose own flag is not wiped out afterwards.
                        ManualUpdate = false;
                        if (then)
                            then();
                    });
    }
}
