/*
 * Copies the screen as drawn so far into a smaller target, blurs it there and draws the result
 * over the widget's own area, tinted with the layer's colour. Spread runs along one axis at a
 * time, back and forth between two targets, so an even number of runs leaves the result in the
 * first. The targets and the painter are kept between calls, and the screen's painter must be
 * flushed before the copy and resumed before it draws again.
 */
#include "platform/interface/Blur.h"

#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Shrinking = 4; // blurred pixels need not be small

        // The step comes in pixels of the target and goes to the shader as a fraction of its size.
        // The four corners cover the whole target with the whole picture.
        void Spread(Painter& painter, const RenderTarget& from, const RenderTarget& to, Material& material,
                    Vector2 step)
        {
            const RenderTarget::Use use(to);
            const float width = static_cast<float>(to.Width()), height = static_cast<float>(to.Height());
            const uint32_t white = Painter::Pack(Color::White);
            material.Set("_Step", std::array{step.X / width, step.Y / height, 0.0f, 0.0f});
            const Painter::Corner all[] = {{{0, 0}, {0, 0}, white},
                                           {{width, 0}, {1, 0}, white},
                                           {{width, height}, {1, 1}, white},
                                           {{0, height}, {0, 1}, white}};
            painter.Begin(to.Width(), to.Height());
            painter.Add(all, from.Picture().get(), &material);
            painter.End();
        }
    }

    void Blur::Paint(const Layer& layer) const
    {
        auto& screen = layer.On.To;
        // 1920 by 1080 becomes 480 by 270. The max keeps a tiny screen from giving a target of
        // size 0.
        const int width = std::max(1, screen.Width() / Shrinking), height = std::max(1, screen.Height() / Shrinking);
        const auto shader = Resources::Load<Shader>("shaders/Blur");
        if (!shader || !layer.IsItself)
            return;
        // Both targets are made together, so the first one's size speaks for both.
        if (!targets_[0] || targets_[0]->Width() != width || targets_[0]->Height() != height)
            for (auto& target : targets_)
                target = std::make_unique<RenderTarget>(width, height, false);
        if (!painter_)
            painter_ = std::make_unique<Painter>(shader);

        // What is still waiting in the painter lies behind this widget and must be drawn before
        // the copy.
        screen.Flush();
        targets_[0]->CopyPresent({0, 0, screen.Width(), screen.Height()});
        Platform::Material material(shader);
        const float strength = Material && Material->Has("_Size") ? Material->GetFloat("_Size") : Strength;
        // Divided as well, since the steps count the smaller target's pixels: 4 units at a scale
        // of 1 and 2 pixels a unit give 4 * 1 * 2 / 4 = 2, then 1 in the second pass.
        const float reach = strength * layer.On.ThemeScale * layer.On.PixelsInUnit / Shrinking;
        for (const float part : {1.0f, 0.5f}) // the second pass evens out what the first has left
        {
            Spread(*painter_, *targets_[0], *targets_[1], material, {reach * part, 0});
            Spread(*painter_, *targets_[1], *targets_[0], material, {0, reach * part});
        }
        screen.Resume();

        // Each corner shows the place of the screen where it lies.
        const Rect area = Area().Local();
        const uint32_t color = Painter::Pack(layer.Color);
        const auto corner = [&](float x, float y)
        {
            // The position serves twice: in pixels for drawing, and divided by the screen's size
            // for the picture, so x = 960 of 1920 reads at 0.5. The blur thus stays in line with
            // what it covers, even if the widget is turned or scaled.
            const Vector2 at = layer.ToPixels.Point({x, y, 0}).XY();
            return Painter::Corner{
                at, {at.X / static_cast<float>(screen.Width()), at.Y / static_cast<float>(screen.Height())}, color};
        };
        const Painter::Corner corners[] = {corner(area.X, area.Y), corner(area.Right(), area.Y),
                                           corner(area.Right(), area.Top()), corner(area.X, area.Top())};
        screen.Add(corners, targets_[0]->Picture().get());
        screen.Flush(); // another widget may need the targets' textures drawn already
    }
}
