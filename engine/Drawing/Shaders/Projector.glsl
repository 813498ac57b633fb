// Paints a picture onto whatever else is drawn: the same triangles once more, with the picture laid through them.
#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
out vec3 vPlace;
out float vFacing;
uniform mat4 uViewProjection;
uniform mat4 uModel;
uniform vec4 _Across;
uniform vec4 _Up;
uniform vec4 _Along;

void main()
{
    vec4 world = uModel * vec4(aPosition, 1.0);
    vPlace = vec3(dot(_Across, world), dot(_Up, world), dot(_Along, world));
    vFacing = -dot(normalize(mat3(uModel) * aNormal), normalize(_Along.xyz));
    gl_Position = uViewProjection * world;
    gl_Position.z -= 0.0002 * gl_Position.w;
}
#endif
//@fragment
#ifdef FRAGMENT
in vec3 vPlace;
in float vFacing;
out vec4 fragColor;
uniform vec4 _BaseColor; // = 0 0 0 0.5
uniform float _Round; // = 1
uniform float _Ring; // = 0
uniform float _Sector; // = 360
uniform sampler2D _MainTex;

void main()
{
    if (max(abs(vPlace.x), abs(vPlace.y)) > 1.0 || vPlace.z < 0.0 || vPlace.z > 1.0 || vFacing < 0.1) discard;
    vec4 color = texture(_MainTex, vec2(vPlace.x, -vPlace.y) * 0.5 + 0.5) * _BaseColor;
    float far = length(vPlace.xy);
    if (_Ring > 0.0) color.a *= smoothstep(1.0, 0.97, far) * (0.25 + 0.75 * smoothstep(1.0 - _Ring - 0.03, 1.0 - _Ring, far));
    else if (_Round < 0.0) color.a *= 0.35 + 0.65 * smoothstep(0.9, 0.97, max(abs(vPlace.x), abs(vPlace.y)));
    else if (_Round > 0.0) color.a *= 1.0 - smoothstep(0.3, 1.0, far);
    if (_Sector < 360.0 && degrees(abs(atan(vPlace.x, vPlace.y))) > _Sector * 0.5) discard;
    // Far below its source a blob fades instead of ending in an edge.
    color.a *= smoothstep(1.0, 0.8, vPlace.z);
    fragColor = color;
}
#endif
