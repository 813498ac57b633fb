// What all shaders of the interface share. A material's own shader includes this and writes main for the fragment.
#ifdef VERTEX
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec2 aLocal;
layout(location = 3) in vec4 aColor;
out vec2 vUv;
out vec2 vLocal;
out vec4 vColor;
uniform mat4 uViewProjection;
uniform mat4 uModel;

void main()
{
    vUv = aUv;
    vLocal = aLocal;
    vColor = aColor;
    gl_Position = uViewProjection * uModel * vec4(aPosition, 0.0, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 vUv;
in vec2 vLocal; // 0 to 1 across the graphic
in vec4 vColor;
out vec4 fragColor;
uniform sampler2D uTexture;
uniform float uHasAlphaIn; // 1: colours are multiplied by their opacity already

vec4 paint()
{
#ifdef PLAIN
    return vColor;
#endif
    vec4 color = texture(uTexture, vUv);
    if (uHasAlphaIn > 0.5) color.rgb /= max(color.a, 0.002);
    return color * vColor;
}
#endif
