#ifdef VERTEX
#include ScreenFrame
#endif
//@fragment
#ifdef FRAGMENT
#include ScreenFrame
uniform vec4 _Tint; // = 1 1 1 1
uniform float _Gray; // = 0
uniform float _Vignette; // = 0

void main()
{
    vec3 color = texture(_MainTex, vUv).rgb;
    color = mix(color, vec3(dot(color, vec3(0.3, 0.59, 0.11))), _Gray) * _Tint.rgb;
    vec2 off = vUv - 0.5;
    color *= 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(off, off));
    fragColor = vec4(color, 1.0);
}
#endif
