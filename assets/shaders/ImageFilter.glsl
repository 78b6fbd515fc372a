#include "Pass.glsl"

// Hue, contrast, brightness and saturation of a picture.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform float _HueCos; // 1
uniform float _HueSin; // 0
uniform vec4 _HueVector; // 0.57735 0.57735 0.57735 0
uniform float _Contrast; // 1
uniform float _Brightness; // 0
uniform float _Saturation; // 1
uniform vec4 _ScrRes; // 0 0 0 0

vec4 Shade()
{
    vec4 color = texture(_MainTex, Place);
    vec3 axis = _HueVector.xyz; // colours turn about the line from black to white
    vec3 turned = color.rgb * _HueCos + cross(axis, color.rgb) * _HueSin + axis * dot(axis, color.rgb) * (1.0 - _HueCos);
    turned = (turned - 0.5) * _Contrast + 0.5 + _Brightness;
    float gray = dot(turned, vec3(0.299, 0.587, 0.114));
    return vec4(clamp(mix(vec3(gray), turned, _Saturation), 0.0, 1.0), color.a);
}
#endif
