/*
 * Draws coloured and textured plates into a target of 40 by 40 pixels and compares single pixels
 * read back from it. The fixture opens an offscreen window and makes a painter and a target for
 * each test. A test hands its drawing to Paint, which clears the target and puts Begin and End
 * around it, and afterwards asks At for colours. Some tests also count the painter's calls, to see
 * that plates with different pictures or clips still go out together.
 */
#include "platform/drawing/Painter.h"

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "platform/drawing/RenderTarget.h"
#include "platform/scenes/Resources.h"
#include "platform/screen/Window.h"

namespace Trelvane::Platform
{
    class PainterTest : public testing::Test
    {
    protected:
        // If the window does not open, ASSERT_TRUE leaves SetUp at once and GoogleTest skips the
        // test body, so no test meets an empty Brush or Target.
        void SetUp() override
        {
            auto window = Window::Open({"Painter", 64, 64, true});
            ASSERT_TRUE(window) << window.Error();
            Screen = std::move(*window);
            Brush = std::make_unique<Painter>(Resources::Load<Shader>("shaders/Plain"));
            Target = std::make_unique<RenderTarget>(40, 40);
        }

        // What `draw` leaves on a clear target.
        template <class Draw>
        void Paint(Draw draw)
        {
            // Held until Paint returns, so that the target stays in use from before Begin until
            // after End.
            const RenderTarget::Use use(*Target);
            Brush->Begin(40, 40);
            Brush->Clear(Color::Clear);
            draw();
            Brush->End();
        }

        void Plate(float x, float y, float width, float height, Color color, const Texture* texture = nullptr)
        {
            const uint32_t packed = Painter::Pack(color);
            // The corners go round from the lower left one, and the texture coordinates go with
            // them, so a picture fills its plate exactly once.
            const Painter::Corner corners[] = {{{x, y}, {0, 0}, packed},
                                               {{x + width, y}, {1, 0}, packed},
                                               {{x + width, y + height}, {1, 1}, packed},
                                               {{x, y + height}, {0, 1}, packed}};
            Brush->Add(corners, texture);
        }

        // From the lower left corner.
        std::array<int, 4> At(int x, int y)
        {
            const auto picture = Target->Read();
            // The rows of the picture start at the top while y counts from the bottom, hence 39 -
            // y. At(5, 15) reads row 24, which begins at pixel 960, so its four bytes start at 965
            // * 4 = 3860.
            const auto* pixel = &picture.Pixels[static_cast<size_t>((39 - y) * 40 + x) * 4];
            return {pixel[0], pixel[1], pixel[2], pixel[3]};
        }

        using Pixel = std::array<int, 4>;
        static constexpr Pixel Nothing{0, 0, 0, 0}, Red{255, 0, 0, 255}, Green{0, 255, 0, 255};
        // Members are destroyed in reverse order, so the target and the painter go before the
        // window they were made under. Keep Screen first.
        std::unique_ptr<Window> Screen;
        std::unique_ptr<Painter> Brush;
        std::unique_ptr<RenderTarget> Target;
    };

    TEST_F(PainterTest, PicturesKeepTheirSidesAndTheirOrder)
    {
        // Red above green; the upper half of the green row is half opaque.
        const Texture flag(Picture{1, 2, {255, 0, 0, 255, 0, 255, 0, 128}}, {.IsSmooth = false});
        Paint([&] { Plate(0, 0, 20, 20, Color::White, &flag); });
        EXPECT_EQ(At(5, 15), Red);
        // Over a clear target the green stays at 255 beside its alpha of 128: the colours read
        // back are not scaled by their alpha.
        EXPECT_EQ(At(5, 5), (Pixel{0, 255, 0, 128}));
        Paint(
            [&]
            {
                Plate(0, 0, 20, 20, Color::Red);
                Plate(0, 0, 20, 20, Color::White, &flag);
                Plate(10, 0, 20, 20, Color::Green);
            });
        EXPECT_EQ(Brush->Calls(), 1);
        // The flag's green covers the red plate with 128 of 255 parts: green becomes 128, red
        // keeps 255 - 128 = 127, and the whole stays opaque.
        EXPECT_EQ(At(5, 5), (Pixel{127, 128, 0, 255}));
        EXPECT_EQ(At(15, 15), Green);
    }

    TEST_F(PainterTest, ClipsLieWithinEachOther)
    {
        Paint(
            [&]
            {
                // The first clip is the left half, the second a square on its corner. Only the
                // left half of that square is in both: (15, 20) lies there, (25, 20) is too far
                // right, and (3, 3) lies below the edge from (0, 20) to (20, 0).
                Brush->PushClip({{{0, 0}, {20, 0}, {20, 40}, {0, 40}}});
                Brush->PushClip({{{20, 0}, {40, 20}, {20, 40}, {0, 20}}}); // stands on a corner
                Plate(0, 0, 40, 40, Color::Red);
                Brush->PopClip();
                Brush->PopClip();
                Plate(38, 38, 2, 2, Color::Green);
            });
        EXPECT_EQ(At(15, 20), Red);
        EXPECT_EQ(At(25, 20), Nothing); // outside of the first
        EXPECT_EQ(At(3, 3), Nothing);   // outside of the second
        EXPECT_EQ(At(39, 39), Green);
        EXPECT_EQ(Brush->Calls(), 1);
    }

    TEST_F(PainterTest, MasksLieWithinEachOther)
    {
        Paint(
            [&]
            {
                // Plates between BeginMask and EndMask only shape the mask and are not seen
                // themselves. Red must lie in both masks, which leaves x from 20 to 30 and y below
                // 30.
                Brush->BeginMask();
                Plate(0, 0, 30, 30, Color::White);
                Plate(0, 0, 10, 40, Color::White.WithAlpha(0.3f)); // too faint to count
                Brush->EndMask();
                Brush->BeginMask();
                Plate(20, 0, 20, 40, Color::White);
                Brush->EndMask();
                Plate(0, 0, 40, 40, Color::Red);
                // Takes away the inner mask only. The green strip is still held by the first one,
                // so it shows at (5, 5) but not at (35, 5).
                Brush->PopMask();
                Plate(0, 0, 40, 10, Color::Green);
                Brush->PopMask();
                Plate(38, 38, 2, 2, Color::Green);
            });
        EXPECT_EQ(At(25, 20), Red);
        EXPECT_EQ(At(5, 20), Nothing);
        EXPECT_EQ(At(35, 20), Nothing);
        EXPECT_EQ(At(5, 35), Nothing);
        EXPECT_EQ(At(5, 5), Green);
        EXPECT_EQ(At(35, 5), Nothing);
        EXPECT_EQ(At(39, 39), Green);
    }

    TEST_F(PainterTest, ABrokenShaderHidesNothing)
    {
        // Announced before the shader is made, so the error is already expected whenever the build
        // fails.
        ExpectError("The shader Broken");
        const Material broken(MakeRef<Shader>("Broken", "void main() { this is no program }"));
        const uint32_t red = Painter::Pack(Color::Red);
        const Painter::Corner all[] = {{{0, 0}, {}, red}, {{40, 0}, {}, red}, {{40, 40}, {}, red}, {{0, 40}, {}, red}};
        Paint([&] { Brush->Add(all, nullptr, &broken); });
        EXPECT_EQ(At(20, 20), Red);
    }

    TEST_F(PainterTest, NewLargePicturesDoNotMix)
    {
        const auto large = [](uint8_t red)
        {
            // 600 pixels of four bytes make 2400. Only the red byte differs between the two
            // pictures, so it tells which one was drawn.
            Picture picture{600, 1, std::vector<uint8_t>(2400, 255)};
            for (size_t at = 0; at < picture.Pixels.size(); at += 4)
                picture.Pixels[at] = red;
            return picture;
        };
        const Texture first(large(10)), second(large(20));
        Paint(
            [&]
            {
                Plate(0, 0, 20, 40, Color::White, &first);
                Plate(20, 0, 20, 40, Color::White, &second);
            });
        EXPECT_EQ(At(5, 5)[0], 10);
        EXPECT_EQ(At(25, 5)[0], 20);
    }

    TEST_F(PainterTest, AHundredPicturesGoInOneCall)
    {
        // Plate passes on bare pointers, so the pictures are kept here until the drawing is over.
        std::vector<std::unique_ptr<Texture>> pictures;
        for (int i = 0; i < 100; ++i)
            pictures.push_back(
                std::make_unique<Texture>(Picture{8, 8, std::vector<uint8_t>(256, static_cast<uint8_t>(i + 100))}));
        Paint(
            [&]
            {
                // Ten columns and ten rows of plates 4 pixels wide fill the target exactly. Number
                // 99 starts at (36, 36) and has 99 + 100 = 199 in each byte; its neighbours have
                // less, so any mixing would lower the alpha at (37, 37).
                for (int i = 0; i < 100; ++i)
                    Plate(static_cast<float>(i % 10 * 4), static_cast<float>(i / 10 * 4), 4, 4, Color::White,
                          pictures[static_cast<size_t>(i)].get());
            });
        EXPECT_EQ(Brush->Calls(), 1);
        EXPECT_EQ(At(37, 37)[3], 199); // the last one, without a trace of its neighbours
        EXPECT_EQ(At(0, 0)[3], 100);
    }
}
