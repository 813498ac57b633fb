// A ball of light: clear in the middle, bright at its rim. The mesh is round, so that places on it are its normals.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
out vec3 vWorld;
out vec3 vNormal;
uniform mat4 uModel;

void main()
{
    vec4 world = uModel * vec4(aPosition, 1.0);
    vWorld = world.xyz;
    vNormal = mat3(uModel) * aPosition;
    gl_Position = uViewProjection * world;
}
#endif
//@fragment
#ifdef FRAGMENT
#include Frame
in vec3 vWorld;
in vec3 vNormal;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 0.75 0.3 0.6
uniform float _Rim; // = 2

void main()
{
    float edge = 1.0 - abs(dot(normalize(vNormal), normalize(uEye.xyz - vWorld)));
    fragColor = vec4(_BaseColor.rgb, _BaseColor.a * pow(edge, _Rim));
}
#endif
