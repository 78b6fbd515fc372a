#include "World.glsl"

// A decal: the glowing line around a territory. ACROSS(at) is how far a point lies from its middle, 1 at its rim.
uniform float _Blend; // 1
uniform vec4 _Row0; // 1 0 0 0
uniform vec4 _Row1; // 0 1 0 0
uniform vec4 _Row2; // 0 0 1 0

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    vec4 point = vec4(Point, 1.0);
    vec3 at = vec3(dot(_Row0, point), dot(_Row1, point), dot(_Row2, point));
    float cover = smoothstep(1.0, 0.3, abs(ACROSS(at.xz)));
    if (any(greaterThan(abs(at), vec3(0.5))) || cover == 0.0)
        discard;
    return vec4(Tint.rgb, 0.7) * cover * Tint.a;
}
#endif
