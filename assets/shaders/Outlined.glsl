#include "Painted.glsl"

// A lit body with a line around it, a quarter of _Outline wide in its own units. The line is drawn with Hull.
uniform vec4 _OutlineColor; // 0 1 1 1
uniform float _Outline; // 0.2
