// Hot air on a sheet that stands above a fire: what lies behind it trembles.
#ifdef VERTEX
#include Frame
layout(location = 0) in vec3 aPosition;
out vec2 vSheet;
uniform mat4 uModel;

void main()
{
    vSheet = aPosition.xz * 2.0;
    gl_Position = uViewProjection * uModel * vec4(aPosition, 1.0);
}
#endif
//@fragment
#ifdef FRAGMENT
#include Behind
in vec2 vSheet;
out vec4 fragColor;
uniform float _Strength; // = 0.004

void main()
{
    float rise = uSceneRange.z * 5.0;
    vec2 bend = vec2(sin(vSheet.y * 11.0 - rise + sin(vSheet.x * 6.0 + rise * 0.4) * 1.4), cos(vSheet.y * 7.0 - rise * 0.7 + vSheet.x * 5.0)) * _Strength;
    float fade = 1.0 - smoothstep(0.3, 1.0, length(vSheet));
    vec2 at = onCopy(gl_FragCoord.xy);
    // What stands before the fire keeps still.
    vec2 bent = at + bend * fade;
    if (room(bent) < 0.0) bent = at;
    fragColor = vec4(texture(uSceneColor, bent).rgb, fade);
}
#endif
