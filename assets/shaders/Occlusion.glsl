#include "Pass.glsl"

// How open the surroundings of each point are.
#ifdef PIXEL
uniform float _Radius; // 0.7
uniform float _Strength; // 0.9

vec4 Shade()
{
    vec3 point = PointAt(Place);
    vec3 facing = normalize(cross(dFdy(point), dFdx(point)));
    facing *= sign(dot(facing, Eye.xyz - point));
    float hidden = 0.0;
    const int Count = 12;
    for (int i = 0; i < Count; ++i)
    {
        // Points of a ball around it that lie above the surface; others for each pixel.
        float turn = float(i) * 2.399963 + Noise(vec3(gl_FragCoord.xy, 0.0)) * 6.283;
        float up = 1.0 - (float(i) + 0.5) / float(Count) * 2.0;
        vec3 way = vec3(sqrt(1.0 - up * up) * vec2(cos(turn), sin(turn)), up).xzy;
        way *= dot(way, facing) < 0.0 ? -1.0 : 1.0;
        vec3 there = point + facing * 0.04 + way * _Radius * (0.25 + 0.75 * fract(float(i) * 0.618));
        vec4 seen = ToScreen * vec4(there, 1.0);
        float before = distance(there, Eye.xyz) - FarAt(seen.xy / seen.w * 0.5 + 0.5);
        hidden += step(0.02, before) * smoothstep(_Radius * 2.0, _Radius * 0.5, before);
    }
    float near = smoothstep(90.0, 45.0, distance(point, Eye.xyz));
    return vec4(vec3(1.0 - hidden / float(Count) * _Strength * near), 1.0);
}
#endif
