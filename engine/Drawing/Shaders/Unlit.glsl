#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
out vec3 vWorld;
out vec2 vUv;
out vec4 vColor;
uniform mat4 uModel;
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    skin(position, normal);
    vec4 world = uModel * vec4(position, 1.0);
    vWorld = world.xyz;
    vUv = aUv;
    vColor = aColor;
    gl_Position = uViewProjection * world;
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
uniform sampler2D _MainTex;

void main()
{
    vec4 color = texture(_MainTex, vUv) * _BaseColor * vColor;
    if (_Fog > 0.0) color.rgb = sqrt(addFog(color.rgb * color.rgb, vWorld));
    fragColor = color;
}
#endif
