#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec3 vNormal;
in vec2 vUv;
in vec4 vColor;
in vec4 vHaze;
in vec3 vInSun;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 1 1 1
uniform vec4 _EmissionColor; // = 0 0 0 0
#ifdef PLAIN
// Most materials use nothing of this, and drawing without a graphics card works out both sides of every "if".
const float _Gloss = 0.0;
const float _Rim = 0.0;
const vec4 _SilhouetteColor = vec4(1.0);
const float _SilhouettePower = 0.0;
const float _SilhouetteFill = 0.0;
#else
uniform float _Gloss; // = 0
uniform float _Rim; // = 0
uniform vec4 _SilhouetteColor; // = 1 1 1 1
uniform float _SilhouettePower; // = 0
uniform float _SilhouetteFill; // = 0
uniform sampler2D _MainTex;
#endif
#ifndef UNLAMPED
uniform vec4 uLights[8]; // pairs: place and range, colour
uniform int uLightCount;
#endif
#include Shadow
#ifdef DISSOLVE
uniform vec4 uCutout[1]; // y: where things end; w: 1 shows what lies below, -1 what lies above
#endif

void main()
{
#ifdef DISSOLVE
    // In shreds, not along a ruler.
    vec3 shred = floor(vWorld * 5.0);
    float rest = (uCutout[0].y - vWorld.y) * uCutout[0].w + fract(sin(dot(shred, vec3(12.9898, 78.233, 37.719))) * 43758.5453) * 0.5 - 0.25;
    if (rest < 0.0) discard;
#endif
#ifdef PLAIN
    vec4 sample = vec4(1.0);
#else
    vec4 sample = texture(_MainTex, vUv);
#endif
    vec3 albedo = _BaseColor.rgb * _BaseColor.rgb * vColor.rgb * sample.rgb * sample.rgb;
    float alpha = _BaseColor.a * vColor.a * sample.a;
#ifdef CUTOUT
    if (alpha < 0.5) discard;
#endif
    vec3 normal = normalize(vNormal);
    // Fronts are clockwise here, backs what the card calls front.
    if (gl_FrontFacing) normal = -normal;

    float facing = dot(normal, -uSunDirection.xyz);
    float lit = facing > 0.0 ? facing * sunlight(vInSun, facing) : 0.0;
    vec3 ambient = mix(uAmbientGround.rgb, uAmbientSky.rgb, normal.y * 0.5 + 0.5);
    vec3 light = ambient + uSunColor.rgb * lit;
#ifndef UNLAMPED
    for (int i = 0; i < uLightCount; i++)
    {
        vec3 way = uLights[i * 2].xyz - vWorld;
        float squared = dot(way, way);
        float range = uLights[i * 2].w;
        float fade = max(1.0 - squared / (range * range), 0.0);
        // Half wrapped around, so that what stands beside a lamp doesn't fall into black.
        float side = dot(normal, way * inversesqrt(squared + 0.0001)) * 0.6 + 0.4;
        light += uLights[i * 2 + 1].rgb * fade * fade * max(side, 0.0);
    }
#endif
    vec3 color = albedo * light;

    vec3 toEye = normalize(uEye.xyz - vWorld);
    if (_Gloss > 0.0)
    {
        vec3 middle = normalize(toEye - uSunDirection.xyz);
        color += uSunColor.rgb * lit * _Gloss * pow(max(dot(normal, middle), 0.0), 40.0);
        // Water and glass show the sky even where one looks straight at them: at this camera's height they would never shine.
        float fresnel = pow(1.0 - max(dot(normal, toEye), 0.0), 3.0);
        color = mix(color, uAmbientSky.rgb, _Gloss * _Gloss * (0.9 + 1.4 * fresnel));
    }
    if (_Rim > 0.0) color += uAmbientSky.rgb * _Rim * pow(1.0 - max(dot(normal, toEye), 0.0), 3.0);
    if (_SilhouettePower > 0.0)
    {
        float edge = pow(1.0 - max(dot(normal, toEye), 0.0), 2.5) * _SilhouettePower;
        color += _SilhouetteColor.rgb * _SilhouetteColor.rgb * (edge + _SilhouetteFill);
    }
    color += _EmissionColor.rgb * _EmissionColor.rgb * _EmissionColor.a;
#ifdef DISSOLVE
    color += vec3(1.0, 0.55, 0.18) * max(1.0 - rest * 6.0, 0.0);
#endif
    fragColor = vec4(toScreen(mix(vHaze.rgb, color, vHaze.a)), alpha);
}
#endif
