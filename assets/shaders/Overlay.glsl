#include "Pass.glsl"

// The colours of a mask over the picture, as far as they are opaque.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex;

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place), mask = texture(_MaskTex, Place);
    return vec4(mix(color.rgb, mask.rgb, mask.a), max(color.a, mask.a));
}
#endif
