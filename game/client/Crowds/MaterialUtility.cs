/*
 * Makes the material copies with which a crowd is drawn from baked bone textures. Prepare reads
 * the tile count from each copy, turns it into atlas offsets and adds one bone texture with its
 * sizes. MaterialBlock calls it for each package it makes.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Utils;

/// <summary>Looks of one kind of unit lie in one picture, as 1, 4 or 16 square tiles.</summary>
public static class MaterialUtility
{
    private const string TILES_COUNT = "_TilesCount";

    public static int GetTilesCount(Material material) => (int)material.GetFloat(TILES_COUNT);

    public static int GetTilesCount(SceneObject unit) =>
        unit.GetComponentInChildren<Renderer>(includeInactive: true)?.SharedMaterials.FirstOrDefault() is { } material ? GetTilesCount(material) : 1;

    public static Vector4[] GetAtlasOffsets(int tilesCount)
    {
        var offsets = new Vector4[tilesCount];
        // The logarithm equals the side of the square for 4 tiles (2) and for 16 (4). For 1 it is
        // 0, so the loop is skipped and the only offset stays zero. Of 16 tiles, row 1 and column
        // 2 fill offsets[6] with (0.25, 0.5).
        var rows = MathF.Log2(tilesCount);
        var next = 0;
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < rows; column++) offsets[next++] = new Vector4(row / rows, column / rows, 0, 0);
        }
        return offsets;
    }

    /// <summary>Copies that know their picture of bones.</summary>
    public static List<Material> Prepare(IReadOnlyList<Material> materials, AnimationTexture textures, int textureIndex)
    {
        var texture = textures.m_boneTextures[textureIndex];
        var (width, height) = textures.blockSize;
        return
        [
            .. materials.Select(source =>
            {
                var copy = source.Clone();
                copy.SetVectors("_tiles", GetAtlasOffsets(GetTilesCount(copy)));
                copy.SetTexture("_boneTexture", texture);
                copy.SetVector("_boneTextureData", new Vector4(texture.Width, texture.Height, width, height));
                return copy;
            }),
        ];
    }
}
