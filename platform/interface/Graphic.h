#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Painter.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    // What can be seen of a widget: a picture, a text. Its fields may be changed at any time.
    class Graphic : public Component
    {
    public:
        FIELDS_AFTER(Component, Color, Material, TakesTouches, OutlineColor, OutlineWidth, ShadowColor, ShadowDistance)

        Platform::Color Color;            // tints it; its opacity counts for touches only when the widget is off
        Ref<Platform::Material> Material; // none: plain
        bool TakesTouches = true;         // the topmost one that does gets them, however transparent

        Platform::Color OutlineColor = Platform::Color::Clear;
        float OutlineWidth = 1;
        Platform::Color ShadowColor = Platform::Color::Clear;
        Vector2 ShadowDistance{1, -1};

        Rectangle& Area() const { return area_ ? *area_ : GetObject().GetOrAddComponent<Rectangle>(); }
        float Alpha() const { return Color.A; }
        void SetAlpha(float alpha) { Color.A = alpha; }

        // What holds for all that one canvas shows.
        struct Surface
        {
            Painter& To;
            Vector2 Shift; // in pixels
            float PixelsInUnit = 1;
            float ThemeScale = 1; // units of the canvas in one of the theme
        };

        // With its shadow and outline.
        void Draw(const Surface& surface) const;

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    protected:
        // One layer of it: itself, its shadow or its outline.
        struct Layer
        {
            const Surface& On;
            Matrix ToPixels; // from the space of Area().Local()
            Platform::Color Color;
            bool IsItself = true;
            float OutlineWidth = 0; // of the outline that Paint draws by itself, in units
        };
        virtual void Paint(const Layer& layer) const = 0;
        virtual bool HasOwnOutline() const { return false; } // Paint draws it; else the passes are shifted

        // One upright rectangle of a texture. A crisp one has its edges on whole pixels, unless it is turned.
        static void PaintQuad(const Layer& layer, const Rect& local, const Rect& onTexture, const Texture* texture,
                              const Platform::Material* material, bool isCrisp = false);

    private:
        Rectangle* area_ = nullptr;
    };
}
