#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Sprite.h"
#include "platform/world/passes/CameraEffect.h"

// Effects on the whole picture of the camera on their object. Without a shader they take the usual one.
namespace Trelvane::Client
{
    // With all its numbers at 0 it changes nothing.
    struct ImageFilter : CameraEffect
    {
        int Hue = 0; // degrees
        float Contrast = 0;
        float Brightness = 0;
        float Saturation = 0; // -1 is gray
        Ref<Material> Shader;
        Ref<Material> material; // its own, made when it first draws

        FIELDS_AFTER(CameraEffect, Hue, Contrast, Brightness, Saturation, Shader)

        void Change(EffectChain& chain, const Camera& camera) override;
    };

    // Blurred where the mask is bright, sharp where it is dark.
    struct BlurMask : CameraEffect
    {
        float BlurAmount = 2;    // pixels between those that are mixed
        Ref<Material> Shader;    // that blurs
        Ref<Sprite> maskTexture; // over the whole screen; none: all is blurred
        Ref<Material> material;  // its own, made when it first draws

        FIELDS_AFTER(CameraEffect, BlurAmount, Shader, maskTexture)

        void Change(EffectChain& chain, const Camera& camera) override;
    };
}
