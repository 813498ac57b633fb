#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
#ifdef PLAIN
in vec4 vShaded;
in vec3 vSunny;
#else
#include Light
in vec3 vNormal;
in vec2 vUv;
in vec4 vColor;
in vec2 vEdges;
uniform sampler2D _MainTex;
#endif
in vec3 vPlace;
out vec4 fragColor;
#include Shadow
#ifdef DISSOLVE
uniform vec4 uCutout[1]; // y: where things end; w: 1 shows what lies below, -1 what lies above
#endif

void main()
{
#ifdef PLAIN
    vec4 shaded = vShaded;
    vec3 sunny = vSunny;
#else
    vec4 sample = texture(_MainTex, vUv);
    vec4 shaded = vec4(_BaseColor.a * vColor.a * sample.a);
    vec3 sunny;
    shine(vWorld, vNormal, vColor.rgb * sample.rgb * sample.rgb, vEdges, shaded.rgb, sunny);
#endif
    fragColor = vec4(shaded.rgb + sunny * sunlight(vPlace), shaded.a);
#ifdef DISSOLVE
    // In shreds, not along a ruler, with an edge that glows.
    vec3 shred = floor(vWorld * 5.0);
    float rest = (uCutout[0].y - vWorld.y) * uCutout[0].w + fract(sin(dot(shred, vec3(12.9898, 78.233, 37.719))) * 43758.5453) * 0.5 - 0.25;
    if (rest < 0.0) discard;
    fragColor.rgb = mix(fragColor.rgb, vec3(1.0, 0.86, 0.58), max(1.0 - rest * 6.0, 0.0));
#endif
}
#endif
