using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Icons;

/// <summary>What one picture shows: models, each put in its place, and where one looks at them from.</summary>
internal sealed class Still
{
    private readonly List<(Vector3[] Corners, Vector3 Normal, Color Color, float Glow)> m_faces = [];

    /// <summary>Degrees around the things, from their front towards their right.</summary>
    public float Yaw { get; init; } = 30;

    /// <summary>Degrees above the ground.</summary>
    public float Pitch { get; init; } = 24;

    /// <summary>Degrees by which the finished picture is turned, against the clock.</summary>
    public float Roll { get; init; }

    /// <summary>Share of the picture that the things fill.</summary>
    public float Fill { get; init; } = 0.88f;

    /// <summary>Pixels of its picture on either side; as many as it is shown with.</summary>
    public int Size { get; init; } = 192;

    /// <summary>Share of the picture by which the things stand below its middle.</summary>
    public float Lift { get; init; }

    public bool IsOutlined { get; init; } = true;

    public IReadOnlyList<(Vector3[] Corners, Vector3 Normal, Color Color, float Glow)> Faces => m_faces;

    /// <summary>How many of the faces have to fit into the picture; the others only surround them.</summary>
    public int FramedFaces { get; private set; }

    /// <param name="without">Faces of this colour stay out, however light or dark: clothes are shown without their wearer.</param>
    /// <param name="paint">Gives each face another colour, or leaves it out.</param>
    public Still Add(
        Model model, Vector3 at = default, Vector3 degrees = default, Vector3? scale = null, Color? without = null, Func<Shape.Face, Color?>? paint = null)
    {
        var place = Matrix4x4.CreateScale(scale ?? Vector3.One) * Matrix4x4.CreateFromQuaternion(Rotations.Euler(degrees)) * Matrix4x4.CreateTranslation(at);
        foreach (var node in model.Nodes)
        {
            if (node.Shape == null) continue;
            var world = node.World * place;
            foreach (var face in node.Shape.Faces)
            {
                if (without is { } color && IsShadeOf(face.Color, color)) continue;
                if ((paint == null ? face.Color : paint(face)) is not { } tone) continue;
                var corners = Array.ConvertAll(face.Corners, c => Vector3.Transform(c, world));
                // By the corners, since a stretched model's normals no longer fit.
                var normal = Vector3.Zero;
                for (var i = 1; i + 1 < corners.Length; i++) normal += Vector3.Cross(corners[i] - corners[0], corners[i + 1] - corners[0]);
                if (normal.LengthSquared() > 0) m_faces.Add((corners, Vector3.Normalize(normal), tone, model.Materials[face.Material].Glow));
            }
        }
        FramedFaces = m_faces.Count;
        return this;
    }

    /// <summary>Adds what may reach beyond the picture. Comes last.</summary>
    public Still Around(Model model, Vector3 at = default, Vector3 degrees = default, Vector3? scale = null)
    {
        var framed = FramedFaces;
        Add(model, at, degrees, scale);
        FramedFaces = framed;
        return this;
    }

    private static bool IsShadeOf(Color face, Color color)
    {
        var share = face.G / color.G;
        return MathF.Abs(face.R - color.R * share) < 0.004f && MathF.Abs(face.B - color.B * share) < 0.004f;
    }
}
