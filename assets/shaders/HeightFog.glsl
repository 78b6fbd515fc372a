#include "Pass.glsl"

// Dust that lies on the ground.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec4 _Color; // 0.45 0.3 0.26 1
uniform vec3 _Height; // 0 1.5 0.03

vec4 Shade()
{
    vec3 way = PointAt(Place) - Eye.xyz;
    float far = min(length(way), FogRange.y);
    way = normalize(way) * far;
    // The mean density along the way, from eight places.
    float dense = 0.0;
    for (int i = 0; i < 8; ++i)
        dense += 1.0 / (1.0 + exp((Eye.y + way.y * (float(i) + 0.5) / 8.0 - _Height.x) / _Height.y * 3.0));
    float hidden = 1.0 - exp(-dense / 8.0 * far * _Height.z);
    vec4 color = texture(_MainTex, Place);
    return vec4(mix(color.rgb, _Color.rgb, hidden * _Color.a), color.a);
}
#endif
