// Eaten by fire.
uniform float _Gone; // 0.75
uniform float _Whole; // 0.5
uniform vec4 _Edge; // 1 0.45 0.08 1
uniform float _Cover; // 0.3
uniform float _Grain; // 4
#include "Dissolve.glsl"
