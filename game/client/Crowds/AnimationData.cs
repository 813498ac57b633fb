using System.Numerics;

namespace AV.Q4.Client.Core.Animation.Instances.Data;

/// <summary>One clip of a crowd file. Clips are known by their place in the table.</summary>
public sealed class AnimationData
{
    /// <summary>Bytes of one without a name.</summary>
    private const int SMALLEST = 18;

    public readonly string m_animationName;
    public readonly int m_animationNameHash;

    /// <summary>Number of its first frame within the picture.</summary>
    public readonly int m_animationIndex;

    public readonly int m_textureIndex;
    public readonly int m_framesCount;
    public readonly int m_fps;
    public readonly bool m_isLoop;

    public AnimationData(BinaryReader reader)
    {
        m_animationName = reader.ReadString();
        m_animationNameHash = NameHash.Of(m_animationName);
        m_animationIndex = reader.ReadInt32();
        m_textureIndex = reader.ReadInt32();
        m_framesCount = reader.ReadInt32();
        m_fps = reader.ReadInt32();
        m_isLoop = reader.ReadBoolean();
    }

    public static AnimationData[] ReadAnimations(BinaryReader reader)
    {
        var animations = new AnimationData[reader.ReadCount(SMALLEST)];
        for (var i = 0; i < animations.Length; i++) animations[i] = new AnimationData(reader);
        return animations;
    }
}

/// <summary>Transforms of the unit that its meshes don't use, but something else that was baked does.</summary>
public sealed class ExtraBone
{
    /// <summary>Bytes of one without a name.</summary>
    private const int SMALLEST = 65;

    public string[] m_extraBone = [];
    public Matrix4x4[] m_extraBindPose = [];

    /// <summary>Null when the file has none.</summary>
    public static ExtraBone? ReadExtraBone(BinaryReader reader)
    {
        if (!reader.ReadBoolean()) return null;
        var count = reader.ReadCount(SMALLEST);
        var bones = new ExtraBone { m_extraBone = new string[count], m_extraBindPose = new Matrix4x4[count] };
        for (var i = 0; i < count; i++)
        {
            bones.m_extraBone[i] = reader.ReadString();
            for (var column = 0; column < 4; column++)
            {
                for (var row = 0; row < 4; row++) bones.m_extraBindPose[i][row, column] = reader.ReadSingle();
            }
        }
        return bones;
    }
}

internal static class CrowdFile
{
    /// <summary>A damaged file must not make anybody reserve more than it can hold.</summary>
    /// <param name="smallest">Bytes that one of them takes at least.</param>
    public static int ReadCount(this BinaryReader reader, int smallest)
    {
        var count = reader.ReadInt32();
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && (long)count * smallest <= left ? count : throw new InvalidDataException($"A crowd file can't hold {count} entries");
    }
}
