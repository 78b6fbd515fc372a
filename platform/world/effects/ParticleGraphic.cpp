/*
 * Paints the particles of the system on the same object as textured quads. Visit() hands over
 * their places, sizes and turns; this code adds the layer's shift and colour and picks the
 * sprite's part of the texture. Without a sprite, a round light that is made once stands in.
 */
#include "platform/world/effects/ParticleGraphic.h"

#include "platform/maths/Maths.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Platform
{
    namespace
    {
        // A round light, for particles without a picture.
        const Texture& Spark()
        {
            constexpr int Size = 32;
            static const Texture spark(
                []
                {
                    // White all over: only the alpha below forms the disc, so the tint alone
                    // decides the colour.
                    Picture picture{Size, Size, std::vector<uint8_t>(Size * Size * 4, 255)};
                    for (size_t i = 0; i < Size * Size; ++i)
                    {
                        const Vector2 at{static_cast<float>(i % Size) + 0.5f, static_cast<float>(i / Size) + 0.5f};
                        // Falls from 1 in the middle to 0 at the rim. Pixel (16, 16) is measured
                        // at its centre, 0.71 from the middle, and gets 1 - 0.71 / 16 = 0.96.
                        const float light = 1 - Vector2::Distance(at, {Size / 2.0f, Size / 2.0f}) / (Size / 2.0f);
                        picture.Pixels[i * 4 + 3] = static_cast<uint8_t>(SmoothStep(0, 255, light));
                    }
                    return picture;
                }());
            return spark;
        }
    }

    void ParticleGraphic::Paint(const Layer& layer) const
    {
        const auto* system = GetComponent<ParticleSystem>();
        if (!system || !layer.IsItself)
            return;
        const Texture* texture = &Spark();
        Rect on{0, 0, 1, 1};
        if (const auto& picture = system->Picture)
        {
            texture = picture->Picture.get();
            const float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
            const RectInt& area = picture->Area;
            on = {static_cast<float>(area.X) / width, static_cast<float>(area.Y) / height,
                  static_cast<float>(area.Width) / width, static_cast<float>(area.Height) / height};
        }
        system->Visit(
            [&](const ParticleSystem::Shown& particle)
            {
                const uint32_t color = Painter::Pack(particle.Tint * layer.Color);
                // Half of the size, since the corners lie on both sides of the middle: size 10 at
                // turn 0 gives x = (5, 0) and y = (0, 5).
                const Vector2 x = Vector2{Cos(particle.Turn), Sin(particle.Turn)} * (particle.Size / 2);
                const Vector2 y{-x.Y, x.X}, at = particle.At.XY() + layer.On.Shift;
                // The corners go round the quad, each with the matching corner of the picture.
                const Painter::Corner corners[] = {{at - x - y, {on.X, on.Y}, color},
                                                   {at + x - y, {on.Right(), on.Y}, color},
                                                   {at + x + y, {on.Right(), on.Top()}, color},
                                                   {at - x + y, {on.X, on.Top()}, color}};
                layer.On.To.Add(corners, texture, Material.get());
            });
    }
}
