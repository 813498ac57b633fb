#ifdef VERTEX
#include UiFrame
#endif
//@fragment
#ifdef FRAGMENT
#include UiFrame
uniform float _Gray; // = 0

void main()
{
    vec4 color = paint();
    color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), _Gray);
    fragColor = color;
}
#endif
