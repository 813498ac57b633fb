using System.Numerics;
using Quarry.Builder.Figures.Motion;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>
/// Writes clips as one picture that shaders read: a row for each frame, in it three texels for each bone, which are the rows of
/// its matrix.
/// </summary>
internal static class ClipBaker
{
    private const int TexelsPerBone = 3;

    public static byte[] Bake(IReadOnlyList<(string Name, FigureClip Clip)> clips)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(clips.Count);
        var frames = 0;
        foreach (var (name, clip) in clips)
        {
            writer.Write(name);
            writer.Write(frames);
            writer.Write(0);
            writer.Write(clip.Poses.Length);
            writer.Write(ClipMaker.Rate);
            writer.Write(clip.Loops);
            frames += clip.Poses.Length;
        }
        // This file has no extra bones, and one picture.
        writer.Write(false);
        writer.Write(1);
        var width = CrowdRig.Bones.Length * TexelsPerBone;
        writer.Write(width);
        writer.Write(1);

        writer.Write(width);
        writer.Write(frames);
        writer.Write(width * frames * 4 * 2);
        foreach (var pose in clips.SelectMany(c => c.Clip.Poses))
        {
            foreach (var bone in CrowdRig.Bones) Write(writer, CrowdRig.Bend(bone, pose));
        }
        return file.ToArray();
    }

    private static void Write(BinaryWriter writer, in Matrix4x4 m)
    {
        ReadOnlySpan<float> rows = [m.M11, m.M21, m.M31, m.M41, m.M12, m.M22, m.M32, m.M42, m.M13, m.M23, m.M33, m.M43];
        foreach (var value in rows) writer.Write((Half)value);
    }
}
