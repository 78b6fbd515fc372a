#include "Pass.glsl"

// Night over a dusty planet: dust in the colour of the fog along the horizon, stars above, a large neighbour.
uniform vec4 _Top; // 0.027 0.039 0.11 1
uniform vec4 _Dust; // 0.29 0.18 0.22 1
uniform vec4 _Planet; // 0.78 0.42 0.22 1
uniform vec4 _PlanetAt; // -0.45 0.3 0.85 0.2
uniform float _Stars; // 1
uniform vec4 _Tint; // 1 1 1 1
uniform float _Exposure; // 1

#ifdef PIXEL
vec4 Shade()
{
    vec4 far = FromScreen * vec4(Place * 2.0 - 1.0, 1.0, 1.0);
    vec3 way = normalize(far.xyz / far.w - Eye.xyz);
    float height = max(way.y, 0.0);
    vec3 color = mix(_Dust.rgb, _Top.rgb, smoothstep(0.0, 0.42, height));
    color = mix(Fog.rgb, color, smoothstep(0.0, 0.08, way.y));

    vec3 planet = normalize(_PlanetAt.xyz);
    float across = acos(clamp(dot(way, planet), -1.0, 1.0)) / _PlanetAt.w; // 1 on its edge
    if (across < 1.0)
    {
        vec3 side = way - planet * dot(way, planet);
        vec3 facing = normalize(side / _PlanetAt.w - planet * sqrt(1.0 - across * across));
        float bands = SmoothNoise(vec3(facing.y * 9.0 + SmoothNoise(facing * 3.0) * 2.0, facing.x, 0.0));
        float day = clamp(dot(facing, normalize(vec3(-0.6, -0.5, -0.55))) * 1.2, 0.0, 1.0);
        vec3 disc = _Planet.rgb * mix(0.7, 1.1, bands) * day;
        color = mix(color, disc + color * 0.6, smoothstep(1.0, 0.985, across) * smoothstep(0.0, 0.1, way.y));
    }
    else if (_Stars > 0.0)
    {
        color += _Planet.rgb * 0.3 * exp((1.0 - across) * 9.0);
        vec3 at = way * 160.0;
        float star = Noise(floor(at));
        float size = length(fract(at) - 0.5);
        color += step(0.9965, star) * smoothstep(0.45, 0.0, size) * smoothstep(0.08, 0.4, height) * _Stars;
    }
    // The horizon stays as the fog is, into which the ground fades.
    return vec4(color * mix(vec3(1.0), _Tint.rgb * _Exposure, smoothstep(0.0, 0.08, way.y)), 1.0);
}
#endif
