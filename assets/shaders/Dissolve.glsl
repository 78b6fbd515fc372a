#include "World.glsl"

// A body that comes or goes in flakes. At _Progress = _Whole all of it is there, at _Gone nothing.
uniform float _Progress; // 1

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float left = (_Progress - _Gone) / (_Whole - _Gone);
    float flake = SmoothNoise(Point * _Grain) * 0.65 + SmoothNoise(Point * _Grain * 2.7) * 0.35;
    flake = smoothstep(0.15, 0.85, flake);
    float inside = left * 1.12 - flake;
    if (inside < 0.0 || left <= 0.0)
        discard;
    float edge = smoothstep(0.16, 0.02, inside) * step(left, 0.999);
    vec3 solid = Lit(mix(color.rgb, _Edge.rgb, _Cover), normalize(Facing), 0.3);
    return vec4(solid + mix(_Edge.rgb, vec3(1.0), edge * edge * edge * 0.4) * edge, 1.0);
}
#endif
