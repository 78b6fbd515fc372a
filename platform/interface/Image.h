#pragma once

#include "base/Enum.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/Graphic.h"

namespace Trelvane::Platform
{
    ENUM(EFill, int, Whole, Horizontal, Vertical, Radial)
    ENUM(EFit, int, Stretch, Inside, Cover)
    ENUM(ESide, int, Bottom, Right, Top, Left)

    // A sprite on a widget; without one, a plain plate.
    class Image final : public Graphic
    {
    public:
        FIELDS_AFTER(Graphic, Sprite, Fit, Fill, FillFrom, IsClockwise, FillAmount)
        OPERATIONS(&Image::SetNativeSize)

        Ref<Platform::Sprite> Sprite;
        EFit Fit = EFit::Stretch; // Inside shows all of the picture in its own shape, Cover cuts its edges off

        // Seen in place of the sprite while it is set: how controls show their state.
        Ref<Platform::Sprite> Override;

        EFill Fill = EFill::Whole;
        ESide FillFrom = ESide::Left;
        bool IsClockwise = true; // of a radial one
        float FillAmount = 1;    // 0 to 1; beyond them the nearer end

        void SetNativeSize(); // the sprite's own

    protected:
        void Paint(const Layer& layer) const override;

    private:
        struct Piece
        {
            Rect Local;
            Rect OnTexture;
        };
        struct Pieces // at most nine
        {
            std::array<Piece, 9> All;
            size_t Count = 0;

            void Add(const Rect& local, const Rect& onTexture) { All[Count++] = {local, onTexture}; }
        };
        const Ref<Platform::Sprite>& Shown() const { return Override ? Override : Sprite; }
        const Texture* TextureShown() const { return Shown() ? Shown()->Picture.get() : nullptr; }
        Rect Place() const; // what the picture covers
        Pieces Cut(const Rect& place, float themeScale) const;
        void PaintRadial(const Layer& layer, const Piece& piece) const;
    };
}
