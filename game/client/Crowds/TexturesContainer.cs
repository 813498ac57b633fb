using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Data.Texture;

/// <summary>The pictures of one crowd file: all frames of its clips as matrices of bones.</summary>
public sealed class AnimationTexture
{
    private const int BYTES_PER_TEXEL = 8;
    private const int HEADER = 12;

    public Quarry.Engine.Drawing.Texture[] m_boneTextures = [];

    /// <summary>Texels that one frame takes.</summary>
    public (int Width, int Height) blockSize { get; private set; }

    public static AnimationTexture Read(BinaryReader reader)
    {
        var made = new AnimationTexture { m_boneTextures = new Quarry.Engine.Drawing.Texture[reader.ReadCount(HEADER)] };
        made.blockSize = (reader.ReadInt32(), reader.ReadInt32());
        made.LoadAll(reader);
        return made;
    }

    public void Clear()
    {
        foreach (var texture in m_boneTextures) texture.Dispose();
    }

    private void LoadAll(BinaryReader reader)
    {
        for (var i = 0; i < m_boneTextures.Length; i++)
        {
            var (width, height, length) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            // The card would read on behind a short row.
            var isWhole = width > 0 && height > 0 && length == (long)width * height * BYTES_PER_TEXEL;
            if (!isWhole || reader.BaseStream.Length - reader.BaseStream.Position < length)
                throw new InvalidDataException("A picture of bones is damaged");
            m_boneTextures[i] = new(width, height, TextureFormat.RgbaHalf, TextureFilter.Point, repeat: false, reader.ReadBytes(length));
        }
    }
}

/// <summary>Shared by those who load crowd files and those who draw.</summary>
public sealed class TexturesContainer
{
    private readonly Dictionary<int, AnimationTexture> m_textures = [];

    public AnimationTexture GetTexture(int fileKey) => m_textures[fileKey];

    /// <summary>Reads nothing when the pictures are there already.</summary>
    public void ImportAnimationTexture(int fileKey, BinaryReader reader)
    {
        if (!m_textures.ContainsKey(fileKey)) m_textures[fileKey] = AnimationTexture.Read(reader);
    }

    public void Clear()
    {
        foreach (var texture in m_textures.Values) texture.Clear();
        m_textures.Clear();
    }
}
