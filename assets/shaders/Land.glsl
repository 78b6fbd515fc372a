#include "World.glsl"

// The ground and its cliffs. Its patterns follow the world, so they run on from one terra to the next.
#ifdef PIXEL
float Hash(vec2 cell)
{
    vec3 mixed = fract(cell.xyx * 0.1031);
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}

float FlatNoise(vec2 at)
{
    vec2 cell = floor(at), part = fract(at);
    part = part * part * (3.0 - 2.0 * part);
    return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), part.x), mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), part.x), part.y);
}

vec4 Shade(vec4 color)
{
    vec3 facing = normalize(Facing);
    float blot = FlatNoise(Point.xz * 0.55), grain = FlatNoise(Point.xz * 4.3 + blot);
    float soil = 0.97 + 0.06 * smoothstep(0.45, 0.5, blot + grain * 0.18) + 0.07 * (grain - 0.5);
    float strata = 0.86 + 0.22 * smoothstep(-0.3, 0.3, sin(Point.y * 4.4 + blot * 2.5) + 0.5 * sin(Point.y * 9.7));
    vec3 depth = mix(vec3(0.8, 0.8, 0.92), vec3(1.06, 1.04, 1.0), smoothstep(-7.0, 3.5, Point.y));
    return vec4(LitPlain(color.rgb * depth * mix(strata, soil, smoothstep(0.6, 0.8, facing.y)), facing, 0.0), 1.0);
}
#endif
