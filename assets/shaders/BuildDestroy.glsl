// A building that is to be pulled down.
uniform vec4 _Mark; // 1 0.35 0.19 1
#include "Marked.glsl"
