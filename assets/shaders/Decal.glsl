#include "World.glsl"

// Covers the part of a surface that lies inside of a box; the rows bring a point of the world into it.
uniform float _Blend; // 1
uniform vec4 _Row0; // 1 0 0 0
uniform vec4 _Row1; // 0 1 0 0
uniform vec4 _Row2; // 0 0 1 0
uniform vec4 _Part; // 0 0 1 1
uniform float _HasPicture; // 0

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    vec4 point = vec4(Point, 1.0);
    vec3 at = vec3(dot(_Row0, point), dot(_Row1, point), dot(_Row2, point));
    if (any(greaterThan(abs(at), vec3(0.5))))
        discard;
    // What is steep takes less of it, so that it does not run down walls.
    float cover = smoothstep(0.2, 0.6, dot(normalize(Facing), normalize(_Row1.xyz)));
    vec4 picture = texture(Picture, _Part.xy + (at.xz + 0.5) * _Part.zw);
    if (_HasPicture == 0.0)
        picture = vec4(smoothstep(0.5, 0.35, length(at.xz)));
    return picture * vec4(Tint.rgb * Tint.a, Tint.a) * cover;
}
#endif
