#ifdef VERTEX
#include UiFrame
#endif
//@fragment
#ifdef FRAGMENT
#include UiFrame
// A ring of bars, each dancing at a pace of its own. Once round, they stand as before.
uniform float _EqualizerAngle; // = 0
uniform float _EqualizerAlpha; // = 1

void main()
{
    vec2 at = vLocal * 2.0 - 1.0;
    float far = length(at);
    float turn = (atan(at.x, at.y) / 6.2831853 + 0.5) * 36.0;
    float bar = floor(turn);
    float across = abs(fract(turn) - 0.5);
    float beat = 0.5 + 0.25 * (sin(_EqualizerAngle * (2.0 + mod(bar * 7.0, 3.0)) + bar * 2.4) + sin(_EqualizerAngle * (3.0 + mod(bar * 5.0, 4.0)) + bar * 1.7));
    float top = 0.76 + 0.04 + 0.19 * beat * beat;
    float soft = fwidth(far);
    float shown = smoothstep(0.76 - soft, 0.76 + soft, far) * (1.0 - smoothstep(top - soft, top + soft, far)) * (1.0 - smoothstep(0.26, 0.36, across));
    vec4 color = paint();
    fragColor = vec4(color.rgb, color.a * shown * _EqualizerAlpha);
}
#endif
