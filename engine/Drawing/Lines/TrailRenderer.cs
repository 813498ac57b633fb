/*
 * Records where the object is in each late update and turns those places into a ribbon that fades
 * with age. OnLateUpdate drops expired places, adds the present one while emitting, then lets
 * Build refill the points and pass them to the ribbon; Collect only submits what was built last.
 * Places are world positions, oldest first, so the ribbon is drawn with the identity matrix.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>A band along the way that its object took lately: behind a swung blade, a thrown thing.</summary>
public sealed class TrailRenderer : Renderer
{
    private readonly Ribbon m_ribbon = new();
    private readonly List<Place> m_places = [];
    private readonly List<RibbonPoint> m_points = [];
    private Material? m_plain;
    private bool m_wasEmitting;

    [Authored(Meaning = "Off: nothing new is added, what is there fades")]
    public bool Emitting { get; set; } = true;

    [Authored(Meaning = "How long each piece stays")]
    public float Seconds { get; set; } = 0.25f;

    [Authored] public float Width { get; set; } = 0.1f;

    [Authored] public Color Color { get; set; } = Color.White.WithAlpha(0.6f);

    [Authored(Meaning = "No: the band lies along the object's up axis, as a blade leaves it")]
    public bool FacesCamera { get; set; } = true;

    public override Bounds Bounds => m_ribbon.Bounds;

    public void Clear()
    {
        // The ribbon keeps its old shape until the next late update rebuilds it.
        m_places.Clear();
        m_wasEmitting = false;
    }

    public override void Collect(DrawList list)
    {
        if (m_plain == null)
        {
            m_plain = LineRenderer.RibbonMaterial();
            m_plain.SetFloat("_FacesEye", FacesCamera ? 1 : 0);
        }
        m_ribbon.Collect(list, this, SharedMaterial(0) ?? m_plain, Matrix4x4.Identity);
    }

    protected override void OnLateUpdate()
    {
        // Places are in order of time, so counting stops at the first one young enough: ages 0.4,
        // 0.3 and 0.1 with 0.25 seconds give 2.
        var gone = 0;
        while (gone < m_places.Count && Time.Now - m_places[gone].Since > Seconds) gone++;
        m_places.RemoveRange(0, gone);
        if (Emitting)
        {
            var side = FacesCamera ? Vector3.Zero : Transform.Up;
            // IsStart is true just for the first place after a pause or a Clear.
            m_places.Add(new Place(Transform.Position, side, Time.Now, !m_wasEmitting));
        }
        m_wasEmitting = Emitting;
        // Leftover points from the last build force one more build after the last place expires,
        // which empties the ribbon; after that nothing is done.
        if (m_places.Count > 0 || m_points.Count > 0) Build();
    }

    protected internal override void OnDetached()
    {
        base.OnDetached();
        Clear();
        m_ribbon.Release();
    }

    private void Build()
    {
        m_points.Clear();
        foreach (var place in m_places)
        {
            // Runs from 1 when new to 0 when expired; the lower limit avoids dividing by zero.
            // Opacity takes its square, so a quarter is left at half the time.
            var left = 1 - (float)(Time.Now - place.Since) / MathF.Max(Seconds, 1e-3f);
            // Trails that face the camera grow thinner with age. A blade's trail keeps its width, as it shows where the edge was.
            var width = FacesCamera ? Width * left : Width;
            m_points.Add(new RibbonPoint(place.Position, width, Color.WithAlpha(Color.A * left * left), place.IsStart, place.Side));
        }
        m_ribbon.Build(CollectionsMarshal.AsSpan(m_points));
    }

    private readonly record struct Place(Vector3 Position, Vector3 Side, double Since, bool IsStart);
}
