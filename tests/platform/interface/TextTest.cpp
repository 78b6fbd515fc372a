/*
 * Checks text where it is drawn and where it is only measured: a huge sign, names fitted into a
 * box, glyph pictures after a change of window size, and words on an inactive page. The drawing
 * tests open a window and run frames, while the measuring ones ask the text directly and run none.
 */
#include "platform/interface/Text.h"

#include <gtest/gtest.h>

#include "base/Utf8.h"
#include "platform/input/Input.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Interface.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    // A widget that the camera is about to pass grows beyond all bounds.
    TEST(TextTest, ASignLargerThanTheScreenIsStillSeen)
    {
        auto window = Window::Open({"Text", 400, 300, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(1.0F / 60);
        Input input;
        Interface interface(**window);
        Picture shot;
        // Reads the window back after each drawing, so shot ends up holding the second frame.
        interface.OnDrawn.Add([&] { shot = (*window)->Read(); });

        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        canvas.Reference = {400, 300};
        auto& text = Object::Create("Sign", &canvas.GetObject()).AddComponent<Text>();
        text.Content = "H";
        // Outline and filling have the same colour, so that both count as white below.
        text.Color = text.OutlineColor = Color::White;
        text.Size = 30;
        text.Align = text.Upright = EAlign::Middle;
        // A size of 30 becomes about 3000 pixels in a window of 400 by 300, so the sign's edges
        // lie far outside it.
        text.GetTransform().SetScale(100);
        loop.RunFrame();
        loop.RunFrame();
        size_t white = 0;
        // Four bytes make a pixel, and only the first of them is looked at. The total is compared
        // with a quarter of all pixels.
        for (size_t i = 0; i < shot.Pixels.size(); i += 4)
            white += shot.Pixels[i] > 200;
        EXPECT_GT(white, shot.Pixels.size() / 4 / 4); // of its bar
    }

    TEST(TextTest, WhatAPlayerHasWrittenStaysInItsPlace)
    {
        const FrameLoop loop(1.0F / 60);
        auto& text = Object::Create("Name").AddComponent<Text>();
        text.Size = 30;
        text.LeastSize = 20;
        text.IsFitted = true;
        text.HasTags = false;
        text.Area().SetSize({150, 60});
        for (const bool breaks : {false, true})
            for (const auto& [name, isCut] : {std::pair("WWWWWWWWWWWWWWWWWWWW", true), {"Анна Щукина", false}})
            {
                SCOPED_TRACE(name);
                text.Breaks = breaks;
                text.Content = name;
                const auto size = text.Layout().Size();
                EXPECT_LE(size.X, 150);
                EXPECT_LE(size.Y, 60);
                // Keeps a text that was shrunk or cut far too much from passing.
                EXPECT_GT(size.X, 90);
                // Counted in characters and not in bytes, as Cyrillic letters take two bytes each
                // in UTF-8. Fewer signs than characters means that the name was cut.
                EXPECT_EQ(text.SignCount() < std::ssize(FromUtf8(name)), isCut);
            }
    }

    TEST(TextTest, PicturesForAnotherSizeOfTheWindowAreForgotten)
    {
        auto window = Window::Open({"Text", 400, 300, true});
        ASSERT_TRUE(window) << window.Error();
        FrameLoop loop(1.0F / 60);
        const Input input;
        const Interface interface(**window);
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& text = Object::Create("Sign", &canvas.GetObject()).AddComponent<Text>();
        text.Content = "H";
        loop.RunFor(0.1F);
        const auto& sign = text.Layout().Signs().front();
        // A weak pointer, so the test doesn't keep the picture alive itself. That it lasts through
        // further frames shows that something else holds it, until the new size lets it go.
        const std::weak_ptr picture = sign.Face->PictureOf(sign.Glyph, 40 * FontFace::Parts, 0, 0).Place.Held;
        loop.RunFor(0.1F);
        EXPECT_FALSE(picture.expired());
        (*window)->SetSize(500, 400);
        loop.RunFor(0.1F);
        EXPECT_TRUE(picture.expired());
    }

    // A page fits its widgets to their words as it opens, and they wake after it.
    TEST(TextTest, ATextIsMeasuredBeforeItWakes)
    {
        const FrameLoop loop(1.0F / 60);
        auto& page = Object::Create("Page");
        page.SetActive(false);
        auto& text = Object::Create("Words", &page).AddComponent<Text>();
        text.Content = "Forging";
        text.Size = 30;
        // Asked while the page is inactive and before any frame; waking must not change the
        // answer.
        const auto before = text.PreferredSize(0);
        page.SetActive(true);
        EXPECT_GT(before.X, text.Size);
        EXPECT_EQ(text.PreferredSize(0), before);
    }
}
