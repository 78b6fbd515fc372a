#include "Pass.glsl"

// Lines where the distance jumps.
#ifdef PIXEL
uniform sampler2D _MainTex;
uniform vec4 _Color; // 0 0 0 1
uniform float _Width; // 1
uniform float _OfColors; // 0

vec4 Shade()
{
    vec2 x = vec2(_Width / FogRange.z, 0.0), y = vec2(0.0, _Width / FogRange.w);
    // On a plane the distance changes evenly: only a jump makes it differ from the mean of its neighbours.
    float far = FarAt(Place);
    float jump = max(abs(FarAt(Place + x) + FarAt(Place - x) - far * 2.0), abs(FarAt(Place + y) + FarAt(Place - y) - far * 2.0));
    float edge = smoothstep(0.03, 0.08, jump / far) * smoothstep(FogRange.y, FogRange.y * 0.7, far);
    vec3 colors = abs(texture(_MainTex, Place + x).rgb - texture(_MainTex, Place - x).rgb) +
                  abs(texture(_MainTex, Place + y).rgb - texture(_MainTex, Place - y).rgb);
    edge = max(edge, smoothstep(0.15, 0.5, dot(colors, vec3(0.5))) * _OfColors);
    vec4 color = texture(_MainTex, Place);
    return vec4(mix(color.rgb, _Color.rgb, edge * _Color.a), color.a);
}
#endif
