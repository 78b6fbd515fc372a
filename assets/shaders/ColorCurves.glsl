#include "Pass.glsl"

// Each colour through a curve of its own.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform sampler2D _Table;
uniform float _Saturation; // 1

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    vec3 at = color.rgb * (255.0 / 256.0) + 0.5 / 256.0;
    vec3 curved = vec3(texture(_Table, vec2(at.r, 0.5)).r, texture(_Table, vec2(at.g, 0.5)).g, texture(_Table, vec2(at.b, 0.5)).b);
    float gray = dot(curved, vec3(0.299, 0.587, 0.114));
    return vec4(mix(vec3(gray), curved, _Saturation), color.a);
}
#endif
