#include "Pass.glsl"

// Sharp in a band across the picture.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _BlurTex;
uniform vec2 _Band; // 0.5 0.3

vec4 Shade()
{
    float away = abs(Place.y - _Band.x) / _Band.y;
    return mix(texture(_MainTex, Place), texture(_BlurTex, Place), smoothstep(0.5, 1.3, away));
}
#endif
