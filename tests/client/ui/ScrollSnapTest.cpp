/*
 * Checks two ways in which a scrolled list settles when a drag ends: one reports the row nearest
 * to a marker, the other slides the nearest page to the middle and enlarges it. The tests build
 * the areas by hand and keep the snapping object inactive until its links are set. They then call
 * the scroll view's OnEnd in place of a real drag, and run frames where a slide has to finish.
 */
#include <gtest/gtest.h>

#include "client/ui/widgets/ScrollRectSnap.h"
#include "client/ui/widgets/ScrollRectSnap2.h"
#include "platform/interface/Widgets.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace Widgets = Platform::Widgets;

    namespace
    {
        // The area hangs below the parent object; size and position are in the parent's units.
        Rectangle& AddTo(Object& parent, Vector2 size, Vector2 position = {})
        {
            auto& area = Widgets::Add(parent, "Part");
            area.SetSizeDelta(size);
            area.SetPosition(position);
            return area;
        }
    }

    TEST(ScrollRectSnapTest, TheRowInTheMiddleIsToldWhenADragEndsAndASlideBringsOneThere)
    {
        FrameLoop loop(0.05F);
        auto& page = Widgets::Add(Object::Create(), "Page").GetObject();
        auto& view = AddTo(page, {200, 300}).GetObject();
        auto& rows = AddTo(view, {200, 900});
        for (int i = 0; i < 3; ++i)
            AddTo(AddTo(rows.GetObject(), {200, 100}, {0, static_cast<float>(-100 * i)}).GetObject(), {200, 100});
        view.SetActive(false); // until the links are set
        auto& scroll = view.AddComponent<ScrollView>();
        scroll.Content = &rows;
        auto& snap = view.AddComponent<ScrollRectSnap>();
        snap.ScrollPanel = &scroll;
        snap.ItemsRoot = &rows.GetTransform();
        snap.Center = &AddTo(page, {});
        view.SetActive(true);
        std::vector<int> told;
        snap.OnReposition.Add(&snap, [&](int row, Object&) { told.push_back(row); });
        loop.RunFrame();

        // Rows are 100 apart and -100 lies halfway between the first two, so their middles count
        // as -50, -150 and -250. Thus -160 gives row 1, the tie at -100 goes to the earlier row 0,
        // and -1000, far beyond the end, gives the last row.
        for (const float middle :
             {-160.0F, -100.0F, -1000.0F}) // the second is as far from the first row as from the next
        {
            snap.Center->SetPosition({0, middle});
            scroll.OnEnd();
        }
        EXPECT_EQ(told, (std::vector{1, 0, 2}));

        bool isThere = false;
        snap.RepositionItems(2, nullptr, [&] { isThere = true; });
        // The slide is still under way here, so OnReposition must stay silent; its end is told by
        // the callback given to RepositionItems.
        scroll.OnEnd();
        EXPECT_EQ(told.size(), 3U) << "a slide is no drag";
        loop.RunFor(0.4F);
        EXPECT_TRUE(isThere);
        EXPECT_NEAR(rows.GetTransform().LocalPosition().Y, 150, 1);
    }

    TEST(ScrollRectSnap2Test, TheNearestPageComesToTheMiddleAndGrows)
    {
        FrameLoop loop(0.05F);
        auto& view = AddTo(Widgets::Add(Object::Create(), "Page").GetObject(), {300, 200}).GetObject();
        auto& strip = AddTo(view, {100, 200});
        // The step of 220 is the page size of 200 plus the spacing of 20 set below; the pager's
        // sums hold only if they agree.
        for (int i = 0; i < 3; ++i)
            AddTo(strip.GetObject(), {200, 200}, {static_cast<float>(220 * i), 0});
        strip.SetActive(false);
        auto& scroll = view.AddComponent<ScrollView>();
        scroll.Content = &strip;
        scroll.IsHorizontal = true;
        scroll.HasEnds = false;
        auto& pager = strip.GetObject().AddComponent<ScrollRectSnap2>();
        pager.PageSize = 200;
        pager.PageSpacing = 20;
        pager.Rect = &strip;
        pager.ScrollRect = &scroll;
        strip.SetActive(true);
        loop.RunFrame();
        // The strip was made 100 wide, so this width is the pager's own work.
        EXPECT_EQ(strip.Width(), 1040);

        // Pages rest at 0, -220 and -440. From -250 the nearest is -220. From -600 it would be
        // -440, but the strip may move only half of what it has beyond the view, (1040 - 300) / 2
        // = 370, so it stops at -370.
        for (const auto& [from, to] : {std::pair{-250.0F, -220.0F}, {-600.0F, -370.0F}}) // half of the room at most
        {
            strip.GetTransform().SetLocalPosition({from, 0, 0});
            scroll.OnEnd();
            loop.RunFor(2);
            EXPECT_NEAR(strip.GetTransform().LocalPosition().X, to, 0.1F);
            EXPECT_TRUE(pager.Done);
        }
        strip.GetTransform().SetLocalPosition({-220, 0, 0});
        loop.RunFor(2);
        std::vector<float> sizes;
        for (const auto& child : strip.GetObject().Children())
            sizes.push_back(std::round(child->GetTransform().Scale().X * 10) / 10);
        EXPECT_EQ(sizes, (std::vector{1.0F, 1.5F, 1.0F}));
    }
}
