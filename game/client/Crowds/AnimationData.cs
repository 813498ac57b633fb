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
