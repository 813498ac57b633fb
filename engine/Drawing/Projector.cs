using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Throws a round shade, a ring or a picture along its forward axis onto everything solid on its layers: the blob under
/// a figure, the circle where something will explode. Its object's scale stretches it.
/// </summary>
public sealed class Projector : Component
{
    private static readonly List<Projector> s_active = [];
    private static readonly int s_across = Shader.Id("_Across");
    private static readonly int s_up = Shader.Id("_Up");
    private static readonly int s_along = Shader.Id("_Along");
    private static readonly int s_color = Shader.Id("_BaseColor");
    private static readonly int s_ring = Shader.Id("_Ring");
    private static readonly int s_round = Shader.Id("_Round");
    private static readonly int s_sector = Shader.Id("_Sector");

    private Material? m_material;

    [Authored] public Color Color { get; set; } = Color.Black.WithAlpha(0.45f);

    [Authored(Meaning = "A picture to throw; without one a soft round shade")]
    public Texture? Picture { get; set; }

    [Authored(Meaning = "0 for a full shade, else how much of the radius the ring's edge takes")]
    public float Ring { get; set; }

    [Authored(Meaning = "A plain rectangle instead of something round")]
    public bool Square { get; set; }

    [Authored(Meaning = "Degrees of a slice that opens towards its upper edge; 360 for all of it")]
    public float Sector { get; set; } = 360;

    [Authored(Meaning = "Width and height where it lands")]
    public Vector2 Size { get; set; } = Vector2.One;

    [Authored(Meaning = "How far it reaches")]
    public float Reach { get; set; } = 4;

    [Authored(Meaning = "Bits of the layers that it falls on")]
    public int Mask { get; set; } = ~(1 << Layers.Combat);

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached() => s_active.Remove(this);

    internal static void Reset() => s_active.Clear();

    internal static void CollectAll(DrawList list)
    {
        for (var i = 0; i < s_active.Count; i++)
        {
            if (list.Camera!.Sees(s_active[i].Object)) s_active[i].Collect(list);
        }
    }

    private void Collect(DrawList list)
    {
        var half = Size * new Vector2(MathF.Abs(Transform.WorldScale.X), MathF.Abs(Transform.WorldScale.Y)) / 2;
        if (half.X < 1e-4f || half.Y < 1e-4f || Color.A <= 0) return;
        var (right, up, forward) = (Transform.Right, Transform.Up, Transform.Forward);
        var reach = Vector3.Abs(right) * half.X + Vector3.Abs(up) * half.Y + Vector3.Abs(forward) * (Reach / 2);
        var middle = Transform.Position + forward * (Reach / 2);
        var box = Bounds.Around(middle, reach);
        var area = AreaOf(middle, right * half.X, up * half.Y, forward * (Reach / 2), list.ViewProjection).Intersect(DrawList.Everywhere);
        if (area.Width <= 0 || area.Height <= 0) return;

        m_material ??= new Material(Shader.Find("Projector"), "Projector") { Blend = BlendMode.Alpha, CastsShadows = false };
        if (m_material.GetTexture("_MainTex") != Picture) m_material.SetTexture("_MainTex", Picture);
        m_material.Area = area;
        m_material.Set(s_across, Row(right / half.X));
        m_material.Set(s_up, Row(up / half.Y));
        m_material.Set(s_along, Row(forward / Reach));
        m_material.Set(s_color, Color.ToVector());
        m_material.Set(s_ring, new Vector4(Ring));
        m_material.Set(s_round, new Vector4(Picture != null ? 0 : Square ? -1 : 1));
        m_material.Set(s_sector, new Vector4(Sector));
        for (var i = 0; i < Renderer.Active.Count; i++)
        {
            // Draws only on objects without bones: on a figure's own moving feet its shadow would slide about.
            if (Renderer.Active[i] is MeshRenderer target && (Mask >> target.Object.Layer & 1) != 0 && target.Bounds.Overlaps(box))
            {
                list.AddAgain(target, m_material);
            }
        }
    }

    /// <summary>
    /// The part of the picture that the box covers, from -1 to 1. Only there must the objects it touches be painted
    /// again.
    /// </summary>
    internal static Rect AreaOf(Vector3 middle, Vector3 right, Vector3 up, Vector3 forward, in Matrix4x4 viewProjection)
    {
        var (from, to) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var place = middle + right * ((corner & 1) * 2 - 1) + up * ((corner & 2) - 1) + forward * ((corner & 4) / 2 - 1);
            var at = Vector4.Transform(place, viewProjection);
            // The box reaches behind the camera, where its place on the picture can't be worked out.
            if (at.W <= 0.01f) return DrawList.Everywhere;
            (from, to) = (Vector2.Min(from, new Vector2(at.X, at.Y) / at.W), Vector2.Max(to, new Vector2(at.X, at.Y) / at.W));
        }
        return new Rect(from, to - from);
    }

    private Vector4 Row(Vector3 axis) => new(axis, -Vector3.Dot(axis, Transform.Position));
}
