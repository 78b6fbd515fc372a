// The way from the sun to the nearest surface.
uniform vec4 _Column0; // 1 0 0 0
uniform vec4 _Column1; // 0 1 0 0
uniform vec4 _Column2; // 0 0 1 0
uniform vec4 _Column3; // 0 0 0 1

#ifdef VERTEX
layout(location = 0) in vec3 At;
layout(location = 4) in vec4 Row0;
layout(location = 5) in vec4 Row1;
layout(location = 6) in vec4 Row2;

void main()
{
    vec4 at = vec4(At, 1.0);
    gl_Position = mat4(_Column0, _Column1, _Column2, _Column3) * vec4(dot(Row0, at), dot(Row1, at), dot(Row2, at), 1.0);
}
#endif

#ifdef PIXEL
void main() {}
#endif
