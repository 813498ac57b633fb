#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
out vec2 vAt;

void main()
{
    vAt = aPosition.xy;
    gl_Position = vec4(aPosition.xy, 0.99999, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec2 vAt;
out vec4 fragColor;
uniform mat4 uToWorld;

void main()
{
    vec3 way = normalize((uToWorld * vec4(vAt, 1.0, 0.0)).xyz);
    float glow = max(dot(way, -uSunDirection.xyz), 0.0);
    vec3 color = heaven(way) + uSunColor.rgb * (smoothstep(0.9985, 0.9992, glow) * 1.5);
    // The horizon sinks into the same haze as the land.
    vec3 fog = mix(uFogColor.rgb, uFogSun.rgb, pow(glow, 4.0));
    color = mix(fog, color, smoothstep(0.0, 0.22, way.y));
    fragColor = vec4(toScreen(color), 1.0);
}
#endif
