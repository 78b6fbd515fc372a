#include "World.glsl"

// A row of strokes: paths and borders.
uniform float _Blend; // 1
uniform float _Sides; // 2
uniform float _Part; // 0.55

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float along = fract(OnMesh.x);
    float soft = fwidth(OnMesh.x) + 0.001;
    float cover = smoothstep(0.0, soft, along) * smoothstep(_Part + soft, _Part, along) * color.a;
    return vec4(color.rgb * cover, cover);
}
#endif
