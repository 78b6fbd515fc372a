/*
 * Checks how a snapping list brings one of its items to a fixed point, whether it is asked
 * directly, dragged or turned by the wheel. The fixture builds a menu with four items and the
 * list, and the menu writes down each choice it is told. Movement needs frames, so tests run the
 * loop before they measure heights.
 */
#include "client/socialmap/widgets/TestSnap.h"

#include <gmock/gmock.h>

#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        struct ChosenItems : SnapMenu
        {
            FIELDS_AFTER(SnapMenu)

            std::vector<int> Told;

            void Metod(int i) override { Told.push_back(i); }
        };
    }

    class TestSnapTest : public testing::Test
    {
    protected:
        TestSnapTest()
        {
            auto& root = Object::Create("Menu");
            Menu = &root.AddComponent<ChosenItems>();
            auto& point = Object::Create("Point", &root);
            point.GetTransform().SetPosition({0, 1000, 0});
            Content = &Object::Create("Content", &root);
            for (const float height : {90, 30, -30, -90})
                Object::Create("Item", Content).GetTransform().SetLocalPosition({0, height, 0});
            auto& list = Object::Create("List", &root);
            // The list is inactive while its component is added and its fields are filled, so that
            // it first becomes active with the content and the point already known.
            list.SetActive(false);
            Snap = &list.AddComponent<TestSnap>();
            Snap->PARENT_content = &Content->GetTransform();
            Snap->centralPoint = &point.GetTransform();
            list.SetActive(true);
            Loop.RunFor(0.2F);
        }

        float Height(int item) const { return Content->Child(item)->GetTransform().Position().Y; }

        FrameLoop Loop{0.05F};
        ChosenItems* Menu = nullptr;
        Object* Content = nullptr;
        TestSnap* Snap = nullptr;
    };

    TEST_F(TestSnapTest, BringsTheChosenItemToThePoint)
    {
        // The fixture never sets this link, so the components must have made it themselves.
        EXPECT_EQ(Menu->testSnap.Get(), Snap);
        for (const int item : {1, 3, 0})
        {
            Snap->ToCenter(item);
            Loop.RunFor(1);
            // The content moves, not the item: for item 1, which is 30 above the content's middle,
            // it has to stop at 970, and for item 3 at 1090.
            EXPECT_NEAR(Height(item), 1000, 0.5F) << item;
        }
        EXPECT_THAT(Menu->Told, testing::ElementsAre(1, 3, 0));
    }

    TEST_F(TestSnapTest, SettlesOnTheNearestItemAfterADrag)
    {
        Snap->BeginDrag();
        Content->GetTransform().SetPosition({0, 1000, 0}); // items 1 and 2 are equally far from the point
        Loop.RunFor(0.3F);
        EXPECT_FLOAT_EQ(Content->GetTransform().Position().Y, 1000) << "it stays under the finger";
        Snap->EndDragPhoto();
        // Items 1 and 2 stand at 1030 and 970, both 30 away. The last one told is where the list
        // comes to rest.
        EXPECT_THAT(Menu->Told, testing::ElementsAre(1, 2));
        Loop.RunFor(1);
        EXPECT_NEAR(Height(2), 1000, 0.5F);
    }

    TEST_F(TestSnapTest, TheWheelChoosesOneItemAfterTheOther)
    {
        Snap->ToCenter(0);
        Menu->Told.clear();
        for (const float turn : {0.5F, -1.0F, -0.5F, -1.0F, -1.0F, -1.0F, 1.0F}) // a touchpad sends parts
        {
            PointerEvent event{};
            event.Wheel = turn;
            Snap->OnWheel(event);
        }
        // Up to the last turn the parts add up to -4, but below item 0 there are only three more.
        // The surplus must not be kept: a single turn back already gives item 2.
        EXPECT_THAT(Menu->Told, testing::ElementsAre(1, 2, 3, 2));
    }

    // A list that became shorter keeps hidden views, and stands closer.
    TEST_F(TestSnapTest, HiddenItemsDontCount)
    {
        for (const int hidden : {2, 3})
            Content->Child(hidden)->SetActive(false);
        Content->Child(0)->GetTransform().SetLocalPosition({0, 30, 0});
        Content->Child(1)->GetTransform().SetLocalPosition({0, -30, 0});
        Snap->ToCenter(1);
        Loop.RunFor(1);
        // With its old height of 30, item 1 would have brought the content to 970 and would now
        // stand at 940.
        EXPECT_NEAR(Height(1), 1000, 0.5F);
    }
}
