#include "World.glsl"

// A puff of dust, lit from above.
uniform float _Blend; // 1
uniform float _Sides; // 2

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    vec2 at = OnMesh - 0.5;
    float ragged = SmoothNoise(vec3(OnMesh * 4.0, Point.x + Point.z)) * 0.35;
    float cover = smoothstep(1.0, 0.25, length(at) * 2.0 + ragged) * color.a;
    vec3 light = mix(AmbientGround.rgb, AmbientSky.rgb + SunColor.rgb * 0.7, clamp(at.y + 0.6, 0.0, 1.0));
    return vec4(color.rgb * light * cover, cover);
}
#endif
