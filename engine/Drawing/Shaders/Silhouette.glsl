// What is seen of a figure through a wall: slanted stripes in one colour. Where its limbs overlap nothing adds up, so it
// stays one figure.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
uniform mat4 uModel;
#include Skin

void main()
{
    vec3 position = aPosition;
    vec3 normal = aNormal;
    skin(position, normal);
    gl_Position = uViewProjection * (uModel * vec4(position, 1.0));
}
#endif
//@fragment
#ifdef FRAGMENT
out vec4 fragColor;
uniform vec4 uPixel;
uniform vec4 _SilhouetteColor; // = 1 1 1 1
uniform float _SilhouettePower; // = 1
uniform float _SilhouetteFill; // = 0.5

void main()
{
    // As wide on a large screen as on a small one.
    float stripe = fract((gl_FragCoord.x + gl_FragCoord.y) * uPixel.y * 80.0);
    if (stripe > _SilhouetteFill) discard;
    fragColor = vec4(_SilhouetteColor.rgb * _SilhouettePower, 1.0);
}
#endif
