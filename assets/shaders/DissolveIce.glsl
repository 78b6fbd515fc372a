// Covered by ice.
uniform float _Gone; // 0.75
uniform float _Whole; // 0.5
uniform vec4 _Edge; // 0.65 0.92 1 1
uniform float _Cover; // 0.6
uniform float _Grain; // 2.5
#include "Dissolve.glsl"
