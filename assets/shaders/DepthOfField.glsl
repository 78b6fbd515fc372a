#include "Pass.glsl"

// Sharp at one distance, blurred before and behind it.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;
uniform vec2 _Sharp; // 12 8

vec4 Shade()
{
    float away = abs(FarAt(Place) - _Sharp.x);
    return mix(texture(_MainTex, Place), texture(_BlurTex, Place), smoothstep(_Sharp.y, _Sharp.y * 2.5, away));
}
#endif
