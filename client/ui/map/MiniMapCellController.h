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
        std::vector<Ref<Common::ReverseAttack>> Attacks;

        void OnWake() override { CheckIsAttack(); }
        void UpdateAttacks() { CheckIsAttack(); }
        void CheckIsAttack();
        void NoColorAttacks();
        void Show(const Common::ReverseAttack& attack);
        static void Show(Image& marker, bool blinks);
        void SetImageEnabled(bool enabled) { MainImage->SetEnabled(enabled); }
    };
}
