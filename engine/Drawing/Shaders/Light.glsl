// How light falls on things. Faces are flat and small, so that it is worked out where they have their corners; only what
// has a picture on it does it for each pixel.
uniform vec4 _BaseColor; // = 1 1 1 1
uniform vec4 _EmissionColor; // = 0 0 0 0
uniform float _Rim; // = 0
uniform vec4 _SilhouetteColor; // = 1 1 1 1
uniform float _SilhouettePower; // = 0
uniform float _SilhouetteFill; // = 0
uniform float _Gloss; // = 0
uniform float _TakesShadows; // = 1
uniform vec4 uLights[8]; // pairs: place and range, colour
uniform int uLightCount;
uniform float uShadow; // strength

/// The colour that the screen shows at a place in shadow, and what the sun adds to it.
/// edges: how far shadows have faded there, and how much of a colour is left away from the middle of the screen.
void shine(vec3 world, vec3 normal, vec3 albedo, vec2 edges, out vec3 shaded, out vec3 sunny)
{
    albedo *= _BaseColor.rgb * _BaseColor.rgb;
    vec3 light = mix(uAmbientGround.rgb, uAmbientSky.rgb, normal.y * 0.5 + 0.5);
    for (int i = 0; i < uLightCount; i++)
    {
        vec3 way = uLights[i * 2].xyz - world;
        float squared = dot(way, way);
        float range = uLights[i * 2].w;
        float fade = max(1.0 - squared / (range * range), 0.0);
        // Half wrapped around, so that what stands beside a lamp doesn't fall into black.
        float side = dot(normal, way * inversesqrt(squared + 0.0001)) * 0.6 + 0.4;
        light += uLights[i * 2 + 1].rgb * fade * fade * max(side, 0.0);
    }
    vec3 sun = uSunColor.rgb * max(dot(normal, -uSunDirection.xyz), 0.0);
    shaded = albedo * light;
    sunny = shaded + albedo * sun;

    vec3 toEye = normalize(uEye.xyz - world);
    float edge = 1.0 - max(dot(normal, toEye), 0.0);
    vec3 middle = normalize(toEye - uSunDirection.xyz);
    sunny += sun * _Gloss * pow(max(dot(normal, middle), 0.0), 40.0);
    // Water and glass show the sky even where one looks straight at them: at this camera's height they would never shine.
    float mirror = _Gloss * _Gloss * (0.9 + 1.4 * edge * edge * edge);
    shaded = mix(shaded, uAmbientSky.rgb, mirror);
    sunny = mix(sunny, uAmbientSky.rgb, mirror);
    vec3 glow = uAmbientSky.rgb * _Rim * edge * edge * edge + _EmissionColor.rgb * _EmissionColor.rgb * _EmissionColor.a
        + _SilhouetteColor.rgb * _SilhouetteColor.rgb * (pow(edge, 2.5) * _SilhouettePower + _SilhouetteFill);

    vec4 fog = haze(world);
    shaded = grade(mix(fog.rgb, mix(sunny, shaded, uShadow * _TakesShadows * (1.0 - edges.x)) + glow, fog.a)) * edges.y;
    sunny = grade(mix(fog.rgb, sunny + glow, fog.a)) * edges.y - shaded;
}
