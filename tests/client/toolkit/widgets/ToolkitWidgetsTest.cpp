/*
 * Drives a pooled list, an animation player, a bar, a hold button and an accordion by calling
 * their methods and handlers, then reads what became of their objects. The widgets are put
 * together from bare objects, so links and settings are assigned by hand before the first call
 * that needs them. The fixture's loop moves time on, and delays are tested by running it for a
 * shorter or a longer while. Callbacks write down what happens, so that the order can be compared
 * too.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include <fmt/format.h>

#include "TemporaryFolder.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/widgets/AccordionController.h"
#include "client/toolkit/widgets/CurrenciesGroupController.h"
#include "client/toolkit/widgets/PooledListView.h"
#include "client/toolkit/widgets/SmallWidgets.h"
#include "platform/interface/Canvas.h"
#include "platform/scenes/Resources.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;

    namespace
    {
        // Remembers which entry it was last given, so that a test can read the list back. It
        // ignores a new height and stays at 50, the height of its prefab.
        struct Row : Component, IListViewItem
        {
            int Index = -1;

            int ItemHeight() const override { return 50; }
            void SetItemHeight(int) override {}
            void Show(const IListVievModelData& model) override { Index = model.Index; }
        };

        struct ToolkitWidgetsTest : testing::Test
        {
            static Rectangle& Area(const char* name, float height, Object* parent = nullptr)
            {
                auto& area = Object::Create(name, parent).AddComponent<Rectangle>();
                area.SetSize({100, height});
                return area;
            }

            FrameLoop Loop{0.1F};
        };
    }

    TEST_F(ToolkitWidgetsTest, ALongListIsShownInAFewRows)
    {
        auto& list = Object::Create("List").AddComponent<PooledListView>();
        auto& viewport = Area("Viewport", 200);
        list.viewPortT = &viewport;
        list.ContentT = &Area("Content", 0, &viewport.GetObject());
        list.DragDetectionT = &Area("Drag", 0, &viewport.GetObject());
        list.ScrollRect = &viewport.GetObject().AddComponent<ScrollView>();
        auto& row = Area("Row", 50);
        row.GetObject().AddComponent<Row>();
        list.PoolObjectPrefab = &row.GetObject();
        list.BufferSize = 2;
        EXPECT_EQ(list.ItemHeight(), 100);

        std::vector<PooledListView::Model> data;
        for (int i = 0; i < 10; ++i)
        {
            data.push_back(MakeRef<IListVievModelData>());
            data.back()->Index = i;
        }
        list.SetUp(data);
        list.CreateItems();
        Loop.RunFor(3);

        const auto shown = [&]
        {
            std::vector<int> indices;
            // Rows are read in the order of the children, so a row that is used again has to
            // change its place among them as well as its entry.
            for (const auto& child : list.ContentT->GetObject().Children())
                indices.push_back(child->GetComponent<Row>()->Index);
            return indices;
        };
        const auto dragTo = [&](float y)
        {
            // The handler gets the same empty argument at each call, so it has to find the
            // distance from the rectangle's position, which is therefore set first.
            list.DragDetectionT->SetPosition({0, y});
            list.OnDragDetectionPositionChange({});
        };
        EXPECT_EQ(list.DragDetectionT->Height(), 1000); // ten of the height that a row had before there was one
        EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4, 5));

        list.OnBeginDrag();
        const float start = list.DragDetectionT->Position().Y;
        const float content = list.ContentT->Position().Y;
        dragTo(start + 110 - content); // two rows and a bit have left
        // The content has gone up by 110. Its top row of 50 is used again at the end for entry 6,
        // which brings the content back to 110 - 50 = 60 and leaves one whole row hidden above the
        // view.
        EXPECT_THAT(shown(), ElementsAre(1, 2, 3, 4, 5, 6));
        EXPECT_NEAR(list.ContentT->Position().Y, 60, 0.01F); // the others stay where they were seen
        dragTo(start - content);
        EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4, 5));
        // A second call at the same place, with entry 0 already on top, must not move a row.
        dragTo(start - content);
        EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4, 5));
    }

    TEST_F(ToolkitWidgetsTest, AnAnimationKeepsItsPaceHoweverLongTheGameRuns)
    {
        // A float near 86,400 can only change in steps of 1/128, so adding 1/60 to such a clock
        // would really add 2/128 = 0.0156 and slow the animation down by about six percent.
        constexpr float day = 86'400, frame = 1.0F / 60;
        auto& player = Object::Create("Image").AddComponent<Image>().GetObject().AddComponent<SimpleAnimator>();
        int shown = 0;
        player.OnFrameShown.Add([&](int) { ++shown; });
        player.Loop = true;
        player.AnimationsPath = {"Craft/Animations/StatsUp/Red"};
        player.Play();
        for (const float age : {frame, day})
        {
            // One frame of this length ages the clock. The counter is cleared after it, so what
            // that frame shows does not count.
            Loop.RunFrame(age);
            shown = 0;
            for (int i = 0; i < 60; ++i)
                Loop.RunFrame(frame);
            // Sixty frames of 1/60 make one second, in which about 30 pictures are due at either
            // age.
            EXPECT_NEAR(shown, 30, 1) << age;
        }
    }

    TEST_F(ToolkitWidgetsTest, AnimationsFollowEachOtherAndTellTheirEnds)
    {
        const TemporaryFolder folder;
        // The first pair names its type, which lets the second be written in bare braces. "open"
        // gets pictures 1 and 2 pixels wide, "burn" a single one of 1 pixel.
        for (const auto& [name, count] : {std::pair{"open", 2}, {"burn", 1}})
            for (int i = 1; i <= count; ++i)
            {
                std::filesystem::create_directories(folder.Path(name));
                const Picture picture{i, 1, std::vector<uint8_t>(static_cast<size_t>(i) * 4, 255)};
                EXPECT_TRUE(picture.SavePng(folder.Path(fmt::format("{}/{}.png", name, i))));
            }
        std::filesystem::create_directories(folder.Path("empty"));
        Resources::AddFolder(folder.Path());

        auto& image = Object::Create("Image").AddComponent<Image>();
        auto& player = image.GetObject().AddComponent<SimpleAnimator>();
        EXPECT_FALSE(image.IsEnabled());
        std::vector<std::string> notes;
        player.OnFrameShown.Add([&](int frame) { notes.push_back(std::to_string(frame)); });
        player.OnCurrentAnimationFinished.Add([&](int index) { notes.push_back(fmt::format("over {}", index)); });
        player.OnTotalFinished.Add([&] { notes.emplace_back("end"); });
        player.TargetScale = 3;
        player.AnimationsPath = {"open", "empty", "burn"};
        player.Play();
        Loop.RunFor(1);
        // The empty folder is passed over without a note but keeps its index, so the end of "burn"
        // is told as 2 and not as 1.
        EXPECT_THAT(notes, ElementsAre("0", "1", "over 0", "0", "over 2", "end"));
        EXPECT_FALSE(player.IsPlay);
        // The last picture shown is the one from "burn", 1 pixel wide, and 1 x 3 = 3.
        EXPECT_EQ(image.Area().Width(), 3);

        notes.clear();
        player.IsReverse = true;
        player.Play();
        Loop.RunFrame();
        player.Pause();
        Loop.RunFor(1);
        player.Play(); // goes on where it was
        Loop.RunFor(1);
        // Reverse turns the frames within an animation, not the order of the animations: "open"
        // gives 1 and 0, then "burn" gives 0. No "over" is told in this direction, and the pause
        // repeats no frame.
        EXPECT_THAT(notes, ElementsAre("1", "0", "0", "end"));

        // At its end it can wait with its first frame, and be given something else.
        player.UseFirstFrameForWait = true;
        player.ResetState();
        EXPECT_TRUE(image.IsEnabled());
        player.Play();
        Loop.RunFor(1);
        notes.clear();
        // Given after the end, a new path starts without another Play. IsReverse is still set, so
        // frame 1 comes before frame 0.
        player.SetPath("open");
        Loop.RunFor(1);
        EXPECT_THAT(notes, ElementsAre("1", "0", "end"));
        // Resources are shared between tests, so the folder is taken out again before this test's
        // files are gone.
        Resources::RemoveFolder(folder.Path());
    }

    TEST_F(ToolkitWidgetsTest, TheBarFillsFromItsMiddle)
    {
        auto& bar = Object::Create("Bar").AddComponent<CurrenciesGroupController>();
        for (int i = 0; i < 7; ++i)
            Area("Item", 56, &bar.GetObject()).SetPosition({100 * static_cast<float>(i), 0});
        const auto place = [&](int i) { return bar.GetObject().Child(i)->GetComponent<Rectangle>()->Position(); };
        bar.Move(0);
        EXPECT_EQ(place(0), Vector2(0, 150));
        EXPECT_EQ(place(6), Vector2(600, 150));
        Loop.RunFor(0.5F);
        // Of items 0 to 6 the middle one, 3, has arrived after half a second. Its neighbours 2 and
        // 4 are equally far on their way, and 1 has not set out yet.
        EXPECT_EQ(place(3).Y, 0);
        EXPECT_EQ(place(1).Y, 150);
        EXPECT_LT(place(2).Y, 150);
        EXPECT_EQ(place(2).Y, place(4).Y);
        Loop.RunFor(1);
        EXPECT_EQ(place(0).Y, 0);
        EXPECT_EQ(place(6).Y, 0);
    }

    TEST_F(ToolkitWidgetsTest, AButtonMustBeHeld)
    {
        auto& button = Object::Create("Button").AddComponent<ButtonOkDestroy>();
        int held = 0;
        ButtonOkDestroy::IsHold.Add([&] { ++held; });
        button.OnPointerDown({});
        Loop.RunFor(0.5F);
        button.OnPointerUp({});
        Loop.RunFor(2);
        EXPECT_EQ(held, 0);
        button.OnPointerDown({});
        Loop.RunFor(1.2F);
        // Half a second was too short and 1.2 seconds are enough. The signal comes once, while the
        // button is still down.
        EXPECT_EQ(held, 1);
        // The event is static and its handler refers to a local variable, so it must not outlive
        // this test.
        ButtonOkDestroy::IsHold.Clear();
    }

    TEST_F(ToolkitWidgetsTest, SectionsKeepTheirHeaders)
    {
        auto& top = Object::Create("Accordion");
        auto& section = Object::Create("Section", &top);
        for (const auto* name : {"Header", "First", "Second"})
            Object::Create(name, &section);
        auto& accordion = top.AddComponent<AccordionController>();
        accordion.OpenSection(0, false);
        EXPECT_TRUE(section.Child(0)->IsActive());
        EXPECT_FALSE(section.Child(1)->IsActive() || section.Child(2)->IsActive());
        // There is one section, so index 5 is out of range. Nothing is checked afterwards: the
        // call just has to return.
        accordion.OpenSection(5, true);
    }
}
