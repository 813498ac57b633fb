// Bends one of many copies of a mesh by a clip that lies in a picture: for each frame a block, in it three texels a bone.
layout(location = 3) in vec4 aWeights; // below 0 for bones that don't count
layout(location = 6) in vec4 aBones;
layout(location = 7) in vec4 aRow0;    // where this copy stands
layout(location = 8) in vec4 aRow1;
layout(location = 9) in vec4 aRow2;
layout(location = 10) in vec4 aFrame;  // frame, frame of the clip before (or below 0), how far that has faded out, tile
uniform sampler2D _boneTexture;
uniform vec4 _boneTextureData; // width and height, of the picture and of a block

mat3x4 boneAt(int bone, int frame)
{
    ivec2 block = ivec2(_boneTextureData.zw);
    int perRow = int(_boneTextureData.x) / block.x;
    ivec2 corner = ivec2(frame % perRow, frame / perRow) * block;
    int texel = bone * 3;
    ivec2 at = corner + ivec2(texel % block.x, texel / block.x);
    return mat3x4(texelFetch(_boneTexture, at, 0), texelFetch(_boneTexture, at + ivec2(1, 0), 0), texelFetch(_boneTexture, at + ivec2(2, 0), 0));
}

void pose(inout vec3 position, inout vec3 normal)
{
    int frame = int(aFrame.x);
    float between = fract(aFrame.x);
    bool isFading = aFrame.y >= 0.0 && aFrame.z < 1.0;
    mat3x4 bend = mat3x4(0.0);
    for (int i = 0; i < 4; i++)
    {
        if (aWeights[i] <= 0.0) break;
        int bone = int(aBones[i]);
        mat3x4 now = boneAt(bone, frame) * (1.0 - between);
        if (between > 0.0) now += boneAt(bone, frame + 1) * between;
        if (isFading) now = boneAt(bone, int(aFrame.y)) * (1.0 - aFrame.z) + now * aFrame.z;
        bend += now * aWeights[i];
    }
    vec4 bent = vec4(vec4(position, 1.0) * bend, 1.0);
    normal = vec4(normal, 0.0) * bend;
    position = vec3(dot(aRow0, bent), dot(aRow1, bent), dot(aRow2, bent));
    normal = vec3(dot(aRow0.xyz, normal), dot(aRow1.xyz, normal), dot(aRow2.xyz, normal));
}
