#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal; // the way along the ribbon, or across it where that is fixed
layout(location = 2) in vec2 aUv;     // how far along, and how far to the side in units
layout(location = 3) in vec4 aColor;
out vec3 vWorld;
out vec2 vUv;
out vec4 vColor;
uniform mat4 uModel;
uniform float _FacesEye; // = 1

void main()
{
    vec3 world = (uModel * vec4(aPosition, 1.0)).xyz;
    vec3 way = mat3(uModel) * aNormal;
    vec3 side = _FacesEye > 0.5 ? cross(way, uEye.xyz - world) : way;
    world += side * (aUv.y / max(length(side), 0.00001));
    vWorld = world;
    vUv = vec2(aUv.x, sign(aUv.y) * 0.5 + 0.5);
    vColor = aColor;
    gl_Position = uViewProjection * vec4(world, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec2 vUv;
in vec4 vColor;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 1 1 1
uniform float _Fog; // = 0
uniform float _Soft; // = 0
uniform sampler2D _MainTex;

void main()
{
    vec4 color = texture(_MainTex, vUv) * _BaseColor * vColor;
    if (_Fog > 0.0) color.rgb = sqrt(addFog(color.rgb * color.rgb, vWorld));
    float edge = 1.0 - abs(vUv.y * 2.0 - 1.0);
    if (_Soft > 0.0) color.a *= smoothstep(0.0, _Soft, edge);
    fragColor = color;
}
#endif
