#ifdef SKINNED
layout(location = 4) in vec4 aBones;
layout(location = 5) in vec4 aWeights;
uniform vec4 uBones[192]; // three rows a bone

void skin(inout vec3 position, inout vec3 normal)
{
    vec4 row0 = vec4(0.0), row1 = vec4(0.0), row2 = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        int bone = int(aBones[i]) * 3;
        row0 += uBones[bone] * aWeights[i];
        row1 += uBones[bone + 1] * aWeights[i];
        row2 += uBones[bone + 2] * aWeights[i];
    }
    vec4 at = vec4(position, 1.0);
    position = vec3(dot(row0, at), dot(row1, at), dot(row2, at));
    normal = vec3(dot(row0.xyz, normal), dot(row1.xyz, normal), dot(row2.xyz, normal));
}
#else
void skin(inout vec3 position, inout vec3 normal)
{
}
#endif
