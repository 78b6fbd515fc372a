#include "Pass.glsl"

// Dust that lies on the ground.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec4 _Color; // 0.45 0.3 0.26 1
uniform vec3 _Height; // 0 1.5 0.03
uniform vec4 _Haze; // 0 0 0 0

// The top of the dust, where the eye looks down on it.
vec3 Billows(vec3 way)
{
    vec2 at = (Eye.xz + way.xz * (Eye.y - _Height.x) / max(-way.y, 0.1)) * 0.09;
    float billow = SmoothNoise(vec3(at, 0.0)) * 0.65 + SmoothNoise(vec3(at * 2.7, 5.0)) * 0.35;
    return 1.0 + vec3(0.62, 0.52, 0.3) * (billow - 0.45) * smoothstep(0.1, 0.45, -way.y);
}

vec4 Shade()
{
    vec3 way = PointAt(Place) - Eye.xyz;
    float reach = dot(way, _Haze.xyz); // 1 at the end of the camera's range, where the sky begins
    float haze = _Haze.w > 0.0 && textureLod(Depth, Place, 0.0).r < 1.0 ? smoothstep(1.0 - _Haze.w, 0.98, reach) : 0.0;
    float far = min(length(way), FogRange.y);
    way = normalize(way) * far;
    // The mean density along the way, from eight places.
    float dense = 0.0;
    for (int i = 0; i < 8; ++i)
        dense += 1.0 / (1.0 + exp((Eye.y + way.y * (float(i) + 0.5) / 8.0 - _Height.x) / _Height.y * 3.0));
    float hidden = 1.0 - exp(-dense / 8.0 * far * _Height.z);
    vec4 color = texture(_MainTex, Place);
    return vec4(mix(color.rgb, _Color.rgb * (_Haze.w > 0.0 ? Billows(way / far) : vec3(1.0)), max(hidden, haze) * _Color.a), color.a);
}
#endif
