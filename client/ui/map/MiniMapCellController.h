#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    // A square of the mini map with a mark on each side from which an attack comes.
    struct MiniMapCellController : Component
    {
        FIELDS_AFTER(Component, MainImage, NoColor, MarkersRoot, NMarker, SMarker, WMarker, EMarker)

        Required<Image> MainImage, NMarker, SMarker, WMarker, EMarker;
        Required<Object> MarkersRoot;
        Color NoColor{1, 1, 1, 0};
        std::vector<Ref<ReverseAttack>> Attacks;

        // In a new look it lights up, and fades to its place among the others.
        void Draw(const Ref<Sprite>& sprite, Color color);
        void UpdateAttacks(); // to what the list holds now

    private:
        void NoColorAttacks();
        void Show(const ReverseAttack& attack);
        static void Show(Image& marker, bool blinks);

        Color drawn_ = Color::Clear; // also while it still fades there
    };
}
