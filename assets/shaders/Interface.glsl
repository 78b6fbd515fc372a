// What all shaders of the interface share: they only write `vec4 Shade(vec4 picture, vec4 tint)`, which answers a
// colour that is multiplied by its opacity, as `picture` is. Uniforms with a precision are set by the painter.
uniform highp vec2 Screen;
uniform highp float LeastAlpha;

#ifdef VERTEX
layout(location = 0) in vec2 At;
layout(location = 1) in vec2 On;
layout(location = 2) in vec4 Color;
layout(location = 3) in uint Slot;
out vec2 Place;
out vec4 Tint;
flat out uint Number;

void main()
{
    Place = On;
    Tint = Color;
    Number = Slot;
    gl_Position = vec4(At / Screen * 2.0 - 1.0, 0.0, 1.0);
}
#endif

#ifdef PIXEL
uniform sampler2D Pictures[8];
in vec2 Place;
in vec4 Tint;
flat in uint Number;
out vec4 Result;

vec4 Shade(vec4 picture, vec4 tint);

vec4 PictureAt(vec2 place)
{
    switch (Number)
    {
    case 0u: return texture(Pictures[0], place);
    case 1u: return texture(Pictures[1], place);
    case 2u: return texture(Pictures[2], place);
    case 3u: return texture(Pictures[3], place);
    case 4u: return texture(Pictures[4], place);
    case 5u: return texture(Pictures[5], place);
    case 6u: return texture(Pictures[6], place);
    default: return texture(Pictures[7], place);
    }
}

void main()
{
    Result = Shade(PictureAt(Place), Tint);
    if (Result.a < LeastAlpha)
        discard;
}
#endif
