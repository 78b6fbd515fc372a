#include "Frame.glsl"

// What all shaders of things in the world share: they only write `vec4 Shade(vec4 color)`, which answers a colour that
// is multiplied by its opacity; with an opacity of 0 it only adds light. `color` has the picture, the mesh's own colour
// and the tint, not multiplied. A shader that moves corners defines MOVE(at, normal) before it includes this file; one whose colours are no light defines BARE.
//     uniform float _Blend; // 1      it can be seen through
//     uniform float _Sides; // 2      it is seen from both sides
uniform sampler2D _MainTex;
uniform vec4 _MainTexPlace; // 1 1 0 0
uniform vec4 _Color; // 1 1 1 1
uniform vec4 _TintColor; // 1 1 1 1
uniform highp sampler2D Picture;

#ifdef VERTEX
layout(location = 0) in vec3 At;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec2 On;
layout(location = 3) in vec4 Color;
layout(location = 4) in vec4 Row0; // of the matrix that brings it into the world
layout(location = 5) in vec4 Row1;
layout(location = 6) in vec4 Row2;
layout(location = 7) in vec4 InstanceTint;
layout(location = 8) in vec4 InstanceGlow;
layout(location = 9) in vec4 InstanceOn;
out vec3 Point;
out vec3 Facing;
out vec2 Place;
out vec2 OnMesh;
out vec4 Tint;
out vec4 Glow;

void main()
{
    // Normals stay upright on what is stretched, and turn with what is mirrored.
    vec3 x = vec3(Row0.x, Row1.x, Row2.x), y = vec3(Row0.y, Row1.y, Row2.y), z = vec3(Row0.z, Row1.z, Row2.z);
    vec3 facing = cross(y, z) * Normal.x + cross(z, x) * Normal.y + cross(x, y) * Normal.z;
    facing *= dot(x, cross(y, z)) < 0.0 ? -1.0 : 1.0;
    Facing = facing / max(length(facing), 1e-12);
    vec4 at = vec4(At, 1.0);
    Point = vec3(dot(Row0, at), dot(Row1, at), dot(Row2, at));
#ifdef MOVE
    Point = MOVE(Point, Facing);
#endif
    OnMesh = On;
    Place = (InstanceOn.xy + On * InstanceOn.zw) * _MainTexPlace.xy + _MainTexPlace.zw;
    Tint = Color * InstanceTint * _Color;
#ifdef PAINTED
    if (Color.r != Color.g || Color.g != Color.b)
        Tint = Color * _Color;
#endif
    Tint *= _TintColor;
    Glow = InstanceGlow;
    gl_Position = ToScreen * vec4(Point, 1.0);
}
#endif

#ifdef PIXEL
uniform highp sampler2DShadow Shadows;
in vec3 Point;
in vec3 Facing;
in vec2 Place;
in vec2 OnMesh;
in vec4 Tint;
in vec4 Glow;
out vec4 Result;

vec4 Shade(vec4 color);

// How much of the sun's light arrives.
float SunAt(vec3 point, vec3 facing)
{
    vec3 on = (ToShadow * vec4(point + facing * 0.03, 1.0)).xyz;
    if (ToSun.w == 0.0 || any(lessThan(on, vec3(0.0))) || any(greaterThan(on, vec3(1.0))))
        return 1.0;
    vec2 step = 0.75 / vec2(textureSize(Shadows, 0));
    float lit = texture(Shadows, on + vec3(-step.x, -step.y, 0.0)) + texture(Shadows, on + vec3(step.x, -step.y, 0.0)) +
                texture(Shadows, on + vec3(-step.x, step.y, 0.0)) + texture(Shadows, on + vec3(step.x, step.y, 0.0));
    return 1.0 - ToSun.w * (1.0 - lit * 0.25);
}

// All light on a surface, and what it throws back like a mirror.
vec3 LitPlain(vec3 color, vec3 facing, float shine)
{
    vec3 toEye = normalize(Eye.xyz - Point);
    vec3 light = facing.y > 0.0 ? mix(AmbientEquator.rgb, AmbientSky.rgb, facing.y)
                                : mix(AmbientEquator.rgb, AmbientGround.rgb, -facing.y);
    float sun = max(dot(facing, ToSun.xyz), 0.0);
    vec3 mirrored = AmbientSky.w * AmbientSky.rgb * smoothstep(0.0, 0.6, reflect(-toEye, facing).y) * 0.5;
    if (sun > 0.0)
    {
        sun *= SunAt(Point, facing);
        light += SunColor.rgb * sun;
        mirrored += SunColor.rgb * sun * pow(max(dot(facing, normalize(toEye + ToSun.xyz)), 0.0), 32.0);
    }
    for (int i = 0; i < int(SunColor.w); ++i)
    {
        vec3 way = Lamps[i].At.xyz - Point;
        float far = length(way);
        if (far >= Lamps[i].At.w)
            continue;
        way /= max(far, 0.001);
        float part = far / Lamps[i].At.w;
        float arrives = max(dot(facing, way), 0.0) * (1.0 - part * part) * (1.0 - part);
        if (Lamps[i].Color.w > -1.0)
            arrives *= smoothstep(Lamps[i].Color.w, mix(Lamps[i].Color.w, 1.0, 0.3), dot(-way, Lamps[i].Along.xyz));
        light += Lamps[i].Color.rgb * arrives;
        mirrored += Lamps[i].Color.rgb * arrives * pow(max(dot(facing, normalize(toEye + way)), 0.0), 32.0);
    }
    return color * light + mirrored * shine;
}

// A thin light on the edges keeps shapes apart from the ground at night.
vec3 Lit(vec3 color, vec3 facing, float shine)
{
    float edge = 1.0 - max(dot(facing, normalize(Eye.xyz - Point)), 0.0);
    return LitPlain(color, facing, shine) + AmbientSky.rgb * edge * edge * edge * (1.0 - max(facing.y, 0.0));
}

float FogAt(float far)
{
    return Fog.w * smoothstep(FogRange.x, FogRange.y, far);
}

void main()
{
    vec4 picture = texture(Picture, Place);
    Result = Shade(vec4(picture.rgb / max(picture.a, 0.001), picture.a) * Tint);
#ifndef BARE
    Result.rgb += Glow.rgb * Glow.a * Result.a;
    float fog = FogAt(distance(Point, Eye.xyz));
    Result.rgb = mix(Result.rgb, Fog.rgb * Result.a, fog);
#endif
}
#endif
