uniform vec4 _Mark; // 0.49 0.44 0.41 1
#include "Marked.glsl"
