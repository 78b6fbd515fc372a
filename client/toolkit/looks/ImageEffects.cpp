/*
 * Changes the camera's picture through materials. Each effect makes its own material at its first
 * draw and writes its numbers into it before every draw, so a changed field shows at once.
 * ImageFilter needs one pass; BlurMask first makes a smaller blurred picture and then mixes it in
 * by the mask.
 */
#include "client/toolkit/looks/ImageEffects.h"

#include "base/Records.h"
#include "platform/maths/Maths.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/passes/EffectChain.h"

namespace Trelvane::Client
{

    RECORDS(ImageFilter, BlurMask)

    namespace
    {
        Ref<Material> CreateMaterial(const Ref<Material>& shader, const char* usual)
        {
            // A copy, so that the numbers of one effect don't reach others with the same shader.
            return MakeRef<Material>(shader ? *shader : *WorldShaders::Get(usual));
        }

        // So many pixels as parts of the picture's sides.
        void SetStep(Material& material, const EffectChain& chain, float pixels)
        {
            static const PropertyId ScrRes("_ScrRes");
            // On a picture 1000 pixels wide, 2 pixels become 0.002. It depends on the chain's
            // size, so it is set again at each draw.
            material.Set(ScrRes, std::array<float, 4>{pixels / static_cast<float>(chain.Width()),
                                                      pixels / static_cast<float>(chain.Height()), 0, 0});
        }
    }

    void ImageFilter::Change(EffectChain& chain, const Camera&)
    {
        static const PropertyId HueCos("_HueCos"), HueSin("_HueSin"), HueVector("_HueVector"), ContrastId("_Contrast"),
            BrightnessId("_Brightness"), SaturationId("_Saturation");
        // One divided by the root of three: three such squares add up to 1.
        constexpr float Diagonal = 0.57735F; // from black to white, of length 1
        if (!material)
            material = CreateMaterial(Shader, "ImageFilter");
        material->Set(HueCos, Cos(static_cast<float>(Hue)));
        material->Set(HueSin, Sin(static_cast<float>(Hue)));
        material->Set(HueVector, std::array<float, 4>{Diagonal, Diagonal, Diagonal, 0});
        // Contrast and saturation become factors, so 0 turns into 1 and leaves the picture alone;
        // a saturation of -1 turns into 0.
        material->Set(ContrastId, Contrast + 1);
        material->Set(BrightnessId, Brightness * 0.5F);
        material->Set(SaturationId, Saturation + 1);
        SetStep(*material, chain, 1);
        chain.Draw(*material);
    }

    void BlurMask::Change(EffectChain& chain, const Camera&)
    {
        static const PropertyId BlurTex("_BlurTex"), MaskTex("_MaskTex");
        if (!material)
            material = CreateMaterial(Shader, "MaskBlur");
        SetStep(*material, chain, BlurAmount);
        // Used without a copy, unlike the blurring material, so both textures must be set before
        // each draw.
        auto& mix = *WorldShaders::Get("MaskMix");
        mix.Set(BlurTex, chain.Smaller(*material, 2));
        mix.Set(MaskTex, maskTexture ? maskTexture->Picture : nullptr);
        chain.Draw(mix);
    }
}
