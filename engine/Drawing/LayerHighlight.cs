/*
 * While enabled, adds a pass to Graphics that draws the active renderers of one layer again with
 * Material.
 */
namespace Quarry.Engine.Drawing;

/// <summary>Draws everything on one layer once more with another material.</summary>
public sealed class LayerHighlight : Component
{
    [Authored(Meaning = "Name of the layer")] private string m_layer = "Outline";

    [Authored] public Material? Material { get; set; }

    private int m_number;

    protected override void OnEnable()
    {
        // The name is looked up only on enabling; a later change of it waits for the next time.
        m_number = Layers.ByName(m_layer);
        Graphics.AddPass(Draw);
    }

    protected override void OnDisable() => Graphics.RemovePass(Draw);

    private void Draw(DrawList list)
    {
        if (Material == null) return;
        // Read anew at each draw, so renderers that appear later or change their layer are covered
        // too.
        var all = Renderer.Active;
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i].Object.Layer == m_number) list.AddAgain(all[i], Material);
        }
    }
}
