#ifdef VERTEX
#include Frame
layout(location = 0) in vec2 aCorner;
layout(location = 1) in vec4 aPlace;   // w: half its size
layout(location = 2) in vec4 aStretch; // the way it is drawn out, and how it is turned
layout(location = 3) in vec4 aColor;
out vec3 vWorld;
out vec2 vCorner;
out vec4 vColor;
uniform mat4 uModel;
uniform float _Flat; // = 0

void main()
{
    vec3 place = (uModel * vec4(aPlace.xyz, 1.0)).xyz;
    vec3 stretch = mat3(uModel) * aStretch.xyz;
    vec3 toEye = normalize(uEye.xyz - place);
    vec3 right = normalize(cross(abs(toEye.y) > 0.98 ? vec3(0.0, 0.0, 1.0) : vec3(0.0, 1.0, 0.0), toEye));
    vec3 up = cross(toEye, right);
    if (_Flat > 0.5)
    {
        right = vec3(1.0, 0.0, 0.0);
        up = vec3(0.0, 0.0, 1.0);
    }
    vec2 corner = vec2(aCorner.x * cos(aStretch.w) - aCorner.y * sin(aStretch.w), aCorner.x * sin(aStretch.w) + aCorner.y * cos(aStretch.w));
    vec3 world = place + (right * corner.x + up * corner.y) * aPlace.w;
    if (dot(stretch, stretch) > 0.0)
    {
        vec3 side = cross(stretch, toEye);
        world = place + stretch * aCorner.y + side / max(length(side), 0.0001) * aCorner.x * aPlace.w;
    }
    vWorld = world;
    vCorner = aCorner;
    vColor = aColor;
    gl_Position = uViewProjection * vec4(world, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec2 vCorner;
in vec4 vColor;
out vec4 fragColor;
uniform float _Sides; // = 0
uniform float _Hardness; // = 0
uniform float _Hole; // = 0
uniform float _Lit; // = 1
uniform sampler2D _MainTex;

void main()
{
    float far = length(vCorner);
    float facet = 0.0;
    if (_Sides > 2.5)
    {
        float part = 6.283185 / _Sides;
        float turn = atan(vCorner.x, vCorner.y);
        // Corners at uneven distances, or smoke would hang in the air as a honeycomb.
        float corner = floor(turn / part);
        vec2 ends = 0.6 + 0.4 * fract(sin(mod(vec2(corner, corner + 1.0), _Sides) * 2.39 + 0.4) * 57.3);
        float past = turn - corner * part;
        far *= (ends.x * sin(past) + ends.y * sin(part - past)) / (ends.x * ends.y * sin(part));
        if (_Sides > 4.5)
        {
            // Faces like a stone's: brighter, the more they look up on the screen. The thinner the smoke, the fainter they are.
            vec2 up = normalize(dFdy(vCorner) + vec2(0.00001));
            float middle = (corner + 0.5) * part;
            facet = vColor.a * (far < 0.45 ? 0.05 : 0.2 * dot(vec2(sin(middle), cos(middle)), up));
        }
    }
    vec4 color = vColor * texture(_MainTex, vCorner * vec2(0.5, -0.5) + 0.5);
    color.a *= 1.0 - smoothstep(min(_Hardness, 0.99), 1.0, far);
    if (_Hole > 0.0) color.a *= smoothstep(_Hole - 0.15, _Hole, far);
    color.rgb *= 1.0 + facet;
    vec3 light = color.rgb * color.rgb;
    if (_Lit > 0.5)
    {
        light = addFog(light * (uAmbientSky.rgb + uSunColor.rgb * 0.45), vWorld);
    }
    else
    {
        // What glows isn't veiled by haze but swallowed.
        float haze = length(vWorld - uEye.xyz) * uFogColor.w;
        color.a *= exp(-haze * haze);
    }
    fragColor = vec4(toScreen(light), color.a);
}
#endif
