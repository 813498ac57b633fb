namespace Quarry.Engine.Drawing;

/// <summary>Draws everything below its object once more with another material, such as an outline.</summary>
public sealed class Highlight : Component
{
    private readonly List<Renderer> m_renderers = [];

    [Authored] public Material? Material { get; set; }

    protected override void OnEnable()
    {
        m_renderers.Clear();
        Object.GetComponentsInChildren(m_renderers, includeInactive: true);
        Graphics.AddPass(Draw);
    }

    protected override void OnDisable() => Graphics.RemovePass(Draw);

    private void Draw(DrawList list)
    {
        if (Material == null) return;
        foreach (var renderer in m_renderers) list.AddAgain(renderer, Material);
    }
}
