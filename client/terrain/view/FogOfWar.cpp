/*
 * Uncovers a mask over the map where the hero or an opened terrain has been. Init must run first,
 * as it sizes the mask from the map's model and sets the width by which brushes are divided.
 * Reveals go through RevealMap(pos); the other ways in only swap BrushSize around it and put it
 * back.
 */
#include "client/terrain/view/FogOfWar.h"

#include "base/Records.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "platform/world/passes/FogMask.h"

namespace Trelvane::Client
{
    RECORDS(FogOfWar)

    namespace
    {
        constexpr float CellWidth = 30, Border = 60, BorderLeft = 75;

        // Sizes of brushes in pixels of the mask, times the width of the map.
        constexpr float FirstBrush = 17'000, TerraBrush = 28'000, BrushPerVision = 2'000, VisionMargin = 4;
    }

    void FogOfWar::OnWake()
    {
        I = this;
        Overlay->SetEnabled(IsFogEnabled);
    }

    void FogOfWar::Init()
    {
        Width = 2 * Border + CellWidth * static_cast<float>(GlobalMapGenerator2::Model->Map.Width);
        Height = 2 * Border + CellWidth * static_cast<float>(GlobalMapGenerator2::Model->Map.Height);
        BrushSize = FirstBrush / Width;
        lastPos_ = Vector3::Nowhere;
        // A map 10 cells wide has a Width of 420 and reaches from -75 to 345.
        Overlay->Area = {-BorderLeft, BorderLeft - Height, Width, Height};
        Overlay->Hide();
    }

    void FogOfWar::RevealMap(Vector3 pos)
    {
        constexpr float leastStep = 0.2F;

        if (!IsFogEnabled || Vector3::Distance(pos, lastPos_) < leastStep)
            return;
        lastPos_ = pos;
        // From mask pixels to half a brush in units of the map. Width cancels out: the first brush
        // gives 17000 / 512 / 2, about 16.6, on a map of any size.
        Overlay->Brush = BrushSize / RTSize * Width / 2;
        Overlay->Reveal(pos);
    }

    void FogOfWar::RevealMap(Vector3 pos, float vision)
    {
        const float before = BrushSize;
        SetVisionSize(vision);
        RevealMap(pos);
        BrushSize = before;
    }

    void FogOfWar::SetVisionSize(float vision)
    {
        if (Width > 0)
            BrushSize = (vision + VisionMargin) * BrushPerVision / Width;
    }

    void FogOfWar::OpenFog(Vector3 terraPosition)
    {
        constexpr float step = 10;

        const float before = std::exchange(BrushSize, TerraBrush / Width);
        // Nine spots, 10 apart, so none falls to the least step between them.
        for (const float x : {0.0F, step, -step})
            for (const float z : {0.0F, step, -step})
                RevealMap(terraPosition + Vector3{x, 0, z});
        BrushSize = before;
    }

    void FogOfWar::Show(bool show)
    {
        // Remembered apart from the option, so that switching the option on does not bring up an
        // overlay hidden by Show(false).
        currentShow_ = show;
        Overlay->SetEnabled(currentShow_ && IsFogEnabled);
    }

    void FogOfWar::SetFogEnabled(bool enable)
    {
        IsFogEnabled = enable;
        Show(currentShow_);
    }
}
