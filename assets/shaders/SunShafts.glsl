#include "Pass.glsl"

// Light of the open sky around the sun, drawn out away from it.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec2 _Sun;
uniform vec4 _Color; // 1 0.7 0.45 1

vec4 Shade()
{
    vec2 along = (_Sun - Place) / 24.0 * 0.8;
    vec2 at = Place + along * Noise(vec3(gl_FragCoord.xy, 1.0));
    float light = 0.0, weight = 1.0;
    for (int i = 0; i < 24; ++i)
    {
        light += weight * step(0.99999, textureLod(Depth, at, 0.0).r) * smoothstep(0.7, 0.0, distance(at, _Sun));
        weight *= 0.94;
        at += along;
    }
    return vec4(_Color.rgb * light / 12.0, 1.0);
}
#endif
