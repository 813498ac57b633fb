using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Modelling;

/// <summary>Nodes with shapes, materials, and for figures bones and clips: everything that a model file holds.</summary>
public sealed class Model
{
    public List<ModelNode> Nodes { get; } = [];

    public List<ModelMaterial> Materials { get; } = [new("Painted")];

    /// <summary>Nodes that serve as bones, in the order in which shapes number them.</summary>
    public List<ModelNode> Bones { get; } = [];

    public List<ModelClip> Clips { get; } = [];

    /// <summary>A model of one piece.</summary>
    public static Model Of(string name, Action<Shape> make)
    {
        var model = new Model();
        model.Add(name, make);
        return model;
    }

    public ModelNode Add(string name, Action<Shape>? make = null, Vector3 at = default, ModelNode? parent = null)
    {
        var node = new ModelNode(name, parent) { Position = at };
        if (make != null) make(node.Shape = new Shape());
        Nodes.Add(node);
        return node;
    }

    public int AddMaterial(ModelMaterial material)
    {
        Materials.Add(material);
        return Materials.Count - 1;
    }
}

public sealed class ModelNode(string name, ModelNode? parent)
{
    public string Name { get; } = name;

    public ModelNode? Parent { get; } = parent;

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Shape? Shape { get; set; }

    /// <summary>Other forms that the shape can take: the same faces with their corners elsewhere.</summary>
    public Dictionary<string, Shape> Morphs { get; } = [];

    public Matrix4x4 World
    {
        get
        {
            var local = Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);
            return Parent == null ? local : local * Parent.World;
        }
    }
}

/// <param name="Glow">Light of its own, 0 for none.</param>
/// <param name="Gloss">0 dull, 1 like wet paint.</param>
public sealed record ModelMaterial(string Name, float Glow = 0, float Gloss = 0, float Opacity = 1, bool DoubleSided = false)
{
    public Color GlowColor { get; init; } = Color.White;

    public bool CastsShadows { get; init; } = true;
}

/// <summary>Named movement: per node a row of moments with place and turn.</summary>
public sealed record ModelClip(string Name, float Length, List<ModelTrack> Tracks)
{
    public bool Loops { get; init; }

    /// <summary>Numbers over time for the animator's parameters.</summary>
    public Dictionary<string, List<(float Time, float Value)>> Curves { get; } = [];
}

public sealed record ModelTrack(ModelNode Node, float[] Times, Vector3[]? Positions, Quaternion[]? Rotations);
