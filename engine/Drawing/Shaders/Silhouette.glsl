// What is seen of a figure through a wall: its edges, and a breath of colour inside.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
out vec3 vWorld;
out vec3 vNormal;
uniform mat4 uModel;
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    skin(position, normal);
    vec4 world = uModel * vec4(position, 1.0);
    vWorld = world.xyz;
    vNormal = mat3(uModel) * normal;
    gl_Position = uViewProjection * world;
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec3 vNormal;
out vec4 fragColor;
uniform vec4 _SilhouetteColor; // = 1 1 1 1
uniform float _SilhouettePower; // = 1
uniform float _SilhouetteFill; // = 0.05

void main()
{
    float edge = 1.0 - abs(dot(normalize(vNormal), normalize(uEye.xyz - vWorld)));
    fragColor = vec4(_SilhouetteColor.rgb, _SilhouetteColor.a * min(edge * edge * _SilhouettePower + _SilhouetteFill, 1.0));
}
#endif
