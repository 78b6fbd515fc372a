/*
 * Turns the settings of each camera effect into shader numbers and a drawing step on the chain.
 * The usual course is that With fills a material, the chain prepares a blurred or smaller picture
 * where one is needed, and Draw makes the result the source for the next effect. Blurred pictures
 * of the source must be made before Draw, which replaces it. An effect that returns without
 * drawing passes the picture on unchanged. Only ColorCurves keeps something between frames here,
 * its table.
 */
#include "platform/world/passes/CameraEffects.h"

#include <algorithm>

#include "base/Records.h"
#include "platform/maths/Maths.h"
#include "platform/world/Camera.h"
#include "platform/world/FrameValues.h"
#include "platform/world/Light.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/passes/FogMask.h"

namespace Trelvane::Platform
{
    RECORDS(CameraEffect, DepthOfField, TiltShift, AmbientOcclusion, SunShafts, Contrast, Bloom, Vignette)
    RECORDS(EdgeDetection, HeightFog, ColorCurves, FogMask)

    namespace
    {
        // Numbers that a caller leaves out are zero: a single radius arrives as (radius, 0, 0, 0).
        struct Value
        {
            PropertyId Id;
            std::array<float, 4> Numbers;
        };

        Material& With(const char* shader, std::initializer_list<Value> values)
        {
            auto& material = *WorldShaders::Get(shader);
            for (const auto& value : values)
                material.Set(value.Id, value.Numbers);
            return material;
        }

        std::array<float, 4> Four(Color color)
        {
            return {color.R, color.G, color.B, color.A};
        }
    }

    void DepthOfField::Change(EffectChain& chain, const Camera& camera)
    {
        // With a Focus the distance is measured anew each time, in a straight line from the
        // camera, and Distance is ignored.
        const float sharp = Focus ? Vector3::Distance(Focus->Position(), camera.GetTransform().Position()) : Distance;
        // A Range of 0 or less reaches the shader as 0.01.
        auto& material = With("DepthOfField", {{"_Sharp", {sharp, std::max(Range, 0.01f)}}});
        material.Set("_BlurTex", chain.Blurred(chain.Source(), Strength));
        chain.Draw(material);
    }

    void TiltShift::Change(EffectChain& chain, const Camera&)
    {
        auto& material = With("TiltShift", {{"_Band", {Middle, std::max(Width, 0.01f)}}});
        material.Set("_BlurTex", chain.Blurred(chain.Source(), Strength));
        chain.Draw(material);
    }

    void AmbientOcclusion::Change(EffectChain& chain, const Camera&)
    {
        auto& shade = With("Occlusion", {{"_Radius", {Radius}}, {"_Strength", {Strength}}});
        auto& material = With("Multiply", {});
        // The shade is drawn at half size and blurred at half size too, with a reach of 4 pixels
        // of the full screen.
        material.Set("_BlurTex", chain.Blurred(chain.Smaller(shade), 4, 2));
        chain.Draw(material);
    }

    void SunShafts::Change(EffectChain& chain, const Camera& camera)
    {
        const auto* sun = FrameValues::Sun();
        if (!sun)
            return;
        // Forward is the way the light travels, so the sun lies in the opposite direction.
        const Vector3 toSun = -sun->GetTransform().Forward();
        const float ahead = Vector3::Dot(toSun, camera.GetTransform().Forward());
        // From 90 degrees off the view onwards there is nothing to draw, and a point behind the
        // camera would not project to a usable place.
        if (ahead <= 0)
            return;
        // A direction has no place on the screen, so a point half the camera's range away stands
        // for the sun.
        const Vector3 at = camera.ToScreen().Point(camera.GetTransform().Position() + toSun * (camera.Far / 2));
        // Fades the rays as the sun leaves the view: full strength from a cosine of a third, about
        // 70 degrees off, and half of it at a sixth.
        const float strength = Strength * SmoothStep(0, 1, ahead * 3);
        // Screen places from -1 to 1 become 0 to 1, so the middle, 0, is 0.5. The strength is
        // already in the colour, which is why the adding below uses 1.
        auto& rays =
            With("SunShafts", {{"_Sun", {at.X / 2 + 0.5f, at.Y / 2 + 0.5f}}, {"_Color", Four(Color * strength)}});
        auto& material = With("Add", {{"_Strength", {1}}});
        material.Set("_BlurTex", chain.Blurred(chain.Smaller(rays, 4), 6));
        chain.Draw(material);
    }

    void Contrast::Change(EffectChain& chain, const Camera&)
    {
        auto& material = With("Contrast", {{"_Strength", {Strength}}});
        material.Set("_BlurTex", chain.Blurred(chain.Source(), 12));
        chain.Draw(material);
    }

    void Bloom::Change(EffectChain& chain, const Camera&)
    {
        // Only a quarter of the width and height is drawn, which keeps the wide blur cheap.
        const auto bright = chain.Smaller(With("BrightPart", {{"_Threshold", {Threshold}}}), 4);
        auto& material = With("Add", {{"_Strength", {Strength}}});
        material.Set("_BlurTex", chain.Blurred(bright, Reach));
        chain.Draw(material);
    }

    void Vignette::Change(EffectChain& chain, const Camera&)
    {
        chain.Draw(With("Vignette", {{"_Strength", {Strength}}, {"_Aberration", {Aberration}}}));
    }

    void EdgeDetection::Change(EffectChain& chain, const Camera&)
    {
        chain.Draw(With("EdgeDetection", {{"_Color", Four(Color)}, {"_Width", {Width}}, {"_OfColors", {OfColors}}}));
    }

    void HeightFog::Change(EffectChain& chain, const Camera& camera)
    {
        // Divided by the range, so that a dot product with an offset from the camera gives a part
        // of that range: 250 metres straight ahead at a range of 1000 is 0.25.
        const auto ahead = camera.GetTransform().Forward() / camera.Far;
        chain.Draw(With("HeightFog", {{"_Color", Four(Color)},
                                      {"_Height", {Height, std::max(Depth, 0.01f), Density}},
                                      {"_Haze", {ahead.X, ahead.Y, ahead.Z, Haze}}}));
    }

    void ColorCurves::Change(EffectChain& chain, const Camera&)
    {
        // Built on first use and kept until Refresh drops it; a changed curve has no effect before
        // that.
        if (!table_)
        {
            constexpr int Steps = 256;
            // Four bytes for each step, all 255 at first: the loop writes three of them, and alpha
            // stays full.
            Picture steps{Steps, 1, std::vector<uint8_t>(Steps * 4, 255)};
            // Dividing by 255 samples both ends of the curve: step 51 reads it at 0.2, and a
            // result of 0.5 is stored as 128.
            for (int i = 0; i < Steps; ++i)
                for (size_t color = 0; const auto* curve : {&Red, &Green, &Blue})
                    steps.Pixels[static_cast<size_t>(i) * 4 + color++] = static_cast<uint8_t>(
                        std::lround(Clamp01(curve->At(static_cast<float>(i) / (Steps - 1))) * 255));
            table_ = MakeRef<Texture>(std::move(steps), Texture::Settings{.SmallerSizes = 0});
        }
        auto& material = With("ColorCurves", {{"_Saturation", {Saturation}}});
        material.Set("_Table", table_);
        chain.Draw(material);
    }
}
