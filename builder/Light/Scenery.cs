/*
 * Collects the faces that can block light, in world space, and the still lamps, from scene files,
 * template files and models. A scene is parsed and walked as a tree by AddChildren, which
 * multiplies each object's transform onto its parent's. An element that names a template goes
 * through AddTemplate, which either walks that template's tree in the same way or hands a
 * generated model to Add. Results are appended, so several calls of Add gather into the same two
 * lists.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Xml.Linq;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Builder.Props;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Light;

/// <summary>A lamp that stands still.</summary>
/// <param name="ByDay">Whether it burns by day as well.</param>
/// <param name="IsBaked">Whether it shines through the map alone.</param>
internal readonly record struct Lamp(Vector3 At, float Intensity, float Range, bool ByDay, bool IsBaked);

/// <summary>What of a scene stands still: the faces of its models, and its lamps.</summary>
internal sealed class Scenery(IEnumerable<ContentFile> content)
{
    private readonly Dictionary<string, Model> m_models = PropGenerator.All().ToDictionary(m => m.Name, m => m.Model);
    private readonly ILookup<string, ContentFile> m_authored = content.ToLookup(f => f.Address);

    public List<Vector3[]> Faces { get; } = [];

    public List<Lamp> Lamps { get; } = [];

    public void Add(string scene) => AddChildren(Parse(m_authored[scene].Single(f => f.Extension == AssetFormats.SceneFile)), Matrix4x4.Identity, isOn: true);

    public void Add(Model model, Matrix4x4 place)
    {
        foreach (var node in model.Nodes)
        {
            if (node.Shape == null) continue;
            // Vectors count as rows here, so the left matrix acts first: the node's place in the
            // model, then the model's place in the scene.
            var world = node.World * place;
            // Grass is too thin to keep light off, and water lets it through.
            var solid = node.Shape.Faces.Where(f => model.Materials[f.Material] is { Opacity: 1, DoubleSided: false });
            Faces.AddRange(solid.Select(f => Array.ConvertAll(f.Corners, c => Vector3.Transform(c, world))));
        }
    }

    private void AddChildren(XElement parent, Matrix4x4 place, bool isOn)
    {
        foreach (var child in parent.Elements())
        {
            var isBaked = child.Name == nameof(BakedLamp);
            if (isBaked || child.Name == "Light" && (string?)child.Attribute("kind") != "Sun")
            {
                // The lamp sits at the origin of the enclosing object. One beneath a switched-off
                // object is still listed, with ByDay false.
                Lamps.Add(new Lamp(place.Translation, Number(child, "intensity", 1), Number(child, "range", isBaked ? 5 : 8), isOn, isBaked));
            }
            if (child.Name != "object" && child.Name != "use") continue;
            var own = PlaceOf(child) * place;
            // Being off is passed down: a child cannot switch itself on again beneath an object
            // that is off.
            var isThere = isOn && (string?)child.Attribute("active") != "no";
            if ((string?)child.Attribute("template") is { } template) AddTemplate(template, own, isThere);
            AddChildren(child, own, isThere);
        }
    }

    private void AddTemplate(string address, Matrix4x4 place, bool isOn)
    {
        // Whoever walks about casts no lasting shade.
        if (address.StartsWith("Enemies/", StringComparison.Ordinal)) return;
        // An authored template goes before a generated model. The model is looked up by what
        // follows the first slash: "Props/Crate" seeks "Crate", and an address without a slash is
        // used whole, as IndexOf then gives -1. An address known to neither adds nothing.
        var template = m_authored[address].FirstOrDefault(f => f.Extension == AssetFormats.TemplateFile);
        if (template != null) AddChildren(Parse(template), place, isOn);
        else if (isOn && m_models.TryGetValue(address[(address.IndexOf('/') + 1)..], out var model)) Add(model, place);
    }

    /// <summary>Three numbers of a data file.</summary>
    public Vector3 Read(string address, string name) => new(Numbers(Parse(m_authored[address].Single()), name));

    /// <summary>
    /// GetString keeps a byte order mark as a character, and the XML parser would reject it.
    /// </summary>
    private static XElement Parse(ContentFile file) => XDocument.Parse(Encoding.UTF8.GetString(file.Data).TrimStart('\uFEFF')).Root!;

    private static Matrix4x4 PlaceOf(XElement e)
    {
        var turn = Numbers(e, "rotation") is { Length: 3 } r ? new Vector3(r) : new Vector3(0, Number(e, "yaw", 0), 0);
        // Three numbers stretch per axis; with any other count the first one serves for all axes.
        var scale = Numbers(e, "scale") is { Length: > 0 } s ? s.Length == 3 ? new Vector3(s) : new Vector3(s[0]) : Vector3.One;
        var at = Numbers(e, "at") is { Length: 3 } a ? new Vector3(a) : default;
        return Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Rotations.Euler(turn)) * Matrix4x4.CreateTranslation(at);
    }

    private static float Number(XElement e, string name, float fallback) => Numbers(e, name) is [var number, ..] ? number : fallback;

    private static float[] Numbers(XElement e, string name) =>
        [.. ((string?)e.Attribute(name) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
}
