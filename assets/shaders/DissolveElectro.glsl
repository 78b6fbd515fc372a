// Torn by electricity.
uniform float _Gone; // 0.75
uniform float _Whole; // 0.5
uniform vec4 _Edge; // 0.45 0.6 1 1
uniform float _Cover; // 0.35
uniform float _Grain; // 6
#include "Dissolve.glsl"
