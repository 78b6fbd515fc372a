#include "Pass.glsl"

// Covers what nobody has seen yet.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _Seen;
uniform vec4 _Area; // -100 -100 200 200
uniform vec4 _Color; // 0 0 0 1

vec4 Shade()
{
    vec3 point = PointAt(Place);
    vec2 at = (point.xz - _Area.xy) / _Area.zw;
    vec4 color = texture(_MainTex, Place);
    if (textureLod(Depth, Place, 0.0).r == 1.0)
        return color;
    float drift = SmoothNoise(vec3(point.xz * 0.35, Eye.w * 0.2)) * 0.3;
    float hidden = 1.0 - smoothstep(drift, 0.7 + drift, texture(_Seen, at).r);
    return vec4(mix(color.rgb, _Color.rgb * (1.0 + drift), hidden * _Color.a), color.a);
}
#endif
