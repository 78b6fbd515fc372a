#include "World.glsl"

// A band of light, brightest along its middle.
uniform float _Blend; // 1
uniform float _Sides; // 2
uniform float _Adds; // 0.75

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float across = abs(OnMesh.y - 0.5) * 2.0;
    float light = (1.0 - across) * (1.0 - across);
    vec3 shown = mix(color.rgb, vec3(1.0), smoothstep(0.45, 0.9, light) * 0.8);
    float cover = smoothstep(0.0, 0.9, light) * color.a;
    return vec4(shown * cover, cover * (1.0 - _Adds));
}
#endif
