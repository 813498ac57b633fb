using System.Numerics;

namespace AV.Q4.Client.Core.Animation.Instances.Data;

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
