#include "Pass.glsl"

// The second half of a blur by a mask: blurred where the mask is bright.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;
uniform sampler2D _MaskTex;

vec4 Shade()
{
    return mix(texture(_MainTex, Place), texture(_BlurTex, Place), texture(_MaskTex, Place).r);
}
#endif
