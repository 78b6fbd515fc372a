#include "World.glsl"

// A lit body whose edges take the colour of its side.
#ifdef PIXEL
uniform vec4 _OutlineColor; // 0 1 1 1
uniform float _Outline; // 0.2

vec4 Shade(vec4 color)
{
    vec3 facing = normalize(Facing);
    float edge = 1.0 - abs(dot(facing, normalize(Eye.xyz - Point)));
    float line = smoothstep(0.95 - _Outline * 2.0, 1.05 - _Outline * 1.5, edge) * _OutlineColor.a;
    return vec4(mix(Lit(color.rgb, facing, 0.35), _OutlineColor.rgb, line) * color.a, color.a);
}
#endif
