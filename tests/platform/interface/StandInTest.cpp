/*
 * Takes a shop page from the templates by its type and a path, puts it on a canvas in a 1280 by
 * 720 window and checks that its parts can be used. The two components declare one link for each
 * kind of widget, plus a list of rows. After a few frames have laid the page out, the test reads
 * the corners of the parts and demands that they are large enough, on the screen and clear of one
 * another.
 */
#include <gtest/gtest.h>

#include "base/Records.h"
#include "platform/input/Input.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Slider.h"
#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Client
{
    using namespace Trelvane::Platform;

    struct StandInRow : Component
    {
        Link<Text> Price;
        Link<Button> Buy;
        Link<Image> Icon;

        FIELDS_AFTER(Component, Price, Buy, Icon)
    };

    struct StandInShop : Component
    {
        Link<Text> Title;
        Link<Button> Close;
        Link<Toggle> OnlyNew;
        Link<Slider> Volume;
        Link<TextInput> Search;
        Link<Graphic> Picture;
        Link<Object> Blocker;
        Link<ScrollView> Offers;
        // A list has no fixed length to go by; the test expects exactly one row in it.
        std::vector<Link<StandInRow>> Rows;

        FIELDS_AFTER(Component, Title, Close, OnlyNew, Volume, Search, Picture, Blocker, Offers, Rows)
    };

    RECORDS(StandInRow, StandInShop)
}

namespace Trelvane::Platform
{
    TEST(StandInTest, EverythingCanBeSeenAndPressed)
    {
        auto window = Window::Open({"Stand-in", 1280, 720, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(0.1f);
        Input input;
        Interface interface(**window);

        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto* shop = Clone(&Templates::Get<Client::StandInShop>("UI/StandInShop"), {.Parent = &canvas.GetObject()});
        // Three frames of 0.1 seconds, so that the corners read below are those of a finished
        // layout.
        loop.RunFor(0.3f);
        EXPECT_TRUE(shop->Offers->Content) << "there is room for rows";
        // Has to end the test on failure, as Rows[0] is read below.
        ASSERT_EQ(shop->Rows.size(), 1u);

        std::vector<Rect> places;
        for (const auto* part : std::initializer_list<Component*>{
                 shop->Title, shop->Close, shop->OnlyNew, shop->Volume, shop->Search, shop->Picture, shop->Offers,
                 shop->Rows[0]->Buy, shop->Rows[0]->Price, shop->Rows[0]->Icon})
        {
            ASSERT_TRUE(part);
            const auto corners = part->GetComponent<Rectangle>()->Corners();
            const Rect place{corners[0].X, corners[0].Y, corners[2].X - corners[0].X, corners[2].Y - corners[0].Y};
            EXPECT_GE(place.Height, 30) << part->Name();
            EXPECT_TRUE(place.X >= 0 && place.Right() <= 1280 && place.Y >= 0 && place.Top() <= 720) << part->Name();
            // Compares only with the places already stored, which still covers each pair once.
            for (const auto& other : places)
                EXPECT_FALSE(place.Overlaps(other)) << part->Name();
            places.push_back(place);
        }
    }
}
