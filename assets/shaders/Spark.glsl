#include "World.glsl"

// A soft point of light.
uniform float _Blend; // 1
uniform float _Sides; // 2
uniform float _Adds; // 1
uniform float _Core; // 0.6

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float far = length(OnMesh - 0.5) * 2.0;
    float light = pow(max(1.0 - far, 0.0), 1.6);
    vec3 shown = mix(color.rgb, vec3(1.0), smoothstep(1.0 - _Core, 1.0, light) * _Core);
    return vec4(shown * light * color.a, light * color.a * (1.0 - _Adds));
}
#endif
