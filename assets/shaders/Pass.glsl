// What covers the whole picture: the shader writes `vec4 Shade()`; Place runs from (0, 0) in the lower left corner.
#include "Frame.glsl"

#ifdef VERTEX
out vec2 Place;

void main()
{
    vec2 at = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    Place = at * 0.5 + 0.5;
    gl_Position = vec4(at, 1.0, 1.0);
}
#endif

#ifdef PIXEL
in vec2 Place;
out vec4 Result;

uniform highp sampler2D Depth; // of what the camera has drawn

vec4 Shade();

// What is seen at a place of the picture; for the sky a point far away.
vec3 PointAt(vec2 place)
{
    vec4 point = FromScreen * vec4(vec3(place, textureLod(Depth, place, 0.0).r) * 2.0 - 1.0, 1.0);
    return point.xyz / point.w;
}

float FarAt(vec2 place)
{
    return distance(PointAt(place), Eye.xyz);
}

void main()
{
    Result = Shade();
}
#endif
