uniform vec4 _Mark; // 0.73 0.54 0.38 1
#include "Marked.glsl"
