/*
 * Holds a material's settings as authored data and builds the Material from them. Read parses the
 * text, finds the shader by its name, copies the plain settings and then passes the three
 * dictionaries to the Material's setters. Those drop a name that the shader doesn't have, without
 * an error.
 */
namespace Quarry.Engine.Drawing;

/// <summary>A material as authors write it. Whoever asks for a <see cref="Material"/> at its address gets one made from it.</summary>
public sealed class MaterialFile : DataAsset
{
    [Authored(Meaning = "Name of the shader file")]
    public string Shader { get; set; } = "Lit";

    [Authored] public BlendMode Blend { get; set; }

    [Authored] public bool DoubleSided { get; set; }

    [Authored(Meaning = "Higher numbers are drawn over lower ones")]
    public int Order { get; set; }

    [Authored(Meaning = "Painted over whatever is in front of it")]
    public bool IgnoresDepth { get; set; }

    [Authored(Meaning = "How often each thing is drawn in one go, for shaders such as Outline")]
    public int Copies { get; set; }

    [Authored] public Dictionary<string, float> Floats { get; set; } = [];

    [Authored] public Dictionary<string, Color> Colors { get; set; } = [];

    [Authored] public Dictionary<string, Texture> Textures { get; set; } = [];

    internal static Material Read(AssetSource source)
    {
        var file = (MaterialFile)new SceneReader(source.Address).ReadData(source.Text, typeof(MaterialFile));
        // Drawing.Shader is written out because plain Shader would mean the string property here.
        var made = new Material(Drawing.Shader.Find(file.Shader), source.Name)
        {
            Blend = file.Blend,
            DoubleSided = file.DoubleSided,
            Order = file.Order,
            Copies = file.Copies,
            IgnoresDepth = file.IgnoresDepth,
        };
        // Floats and colours end up in the same list of values by property, so a name given in
        // both keeps its colour.
        foreach (var (name, value) in file.Floats) made.SetFloat(name, value);
        foreach (var (name, value) in file.Colors) made.SetColor(name, value);
        foreach (var (name, value) in file.Textures) made.SetTexture(name, value);
        return made;
    }
}
