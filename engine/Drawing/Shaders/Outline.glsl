// Several copies, mostly eight, each moved aside on the screen and a little away from the eye: only what sticks out past the thing shows.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
uniform mat4 uModel;
uniform vec4 uPixel;
uniform float _Width; // = 3
uniform float _Turn; // = 0.785398
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = vec3(0.0);
    skin(position, normal);
    vec4 world = uModel * vec4(position, 1.0);
    world.xyz += normalize(world.xyz - uEye.xyz) * 0.15;
    float turn = float(gl_InstanceID) * _Turn;
    gl_Position = uViewProjection * world;
    gl_Position.xy += vec2(cos(turn), sin(turn)) * uPixel.xy * _Width * gl_Position.w;
}
#endif
//@fragment
#ifdef FRAGMENT
out vec4 fragColor;
uniform vec4 _BaseColor; // = 1 0.75 0.3 1

void main()
{
    fragColor = _BaseColor;
}
#endif
