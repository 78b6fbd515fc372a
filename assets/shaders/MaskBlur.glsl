#include "Pass.glsl"

// The first half of a blur by a mask: the mean of the surroundings.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec4 _ScrRes; // 0 0 0 0

vec4 Shade()
{
    vec4 sum = vec4(0.0);
    for (int y = -2; y <= 2; ++y)
        for (int x = -2; x <= 2; ++x)
            sum += texture(_MainTex, Place + vec2(float(x), float(y)) * _ScrRes.xy);
    return sum / 25.0;
}
#endif
