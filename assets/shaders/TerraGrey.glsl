uniform vec4 _Mark; // 0.54 0.56 0.6 1
#include "Marked.glsl"
