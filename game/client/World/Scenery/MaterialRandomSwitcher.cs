/*
 * Draws one material at random on waking and gives it to all listed renderers, so that they match.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Gives its things one of several looks, another one on each visit.</summary>
[ClassOrder(-100)]
public sealed class MaterialRandomSwitcher : Component
{
    private static readonly ILog m_log = new Log<MaterialRandomSwitcher>();

    [Authored] private List<Renderer> m_renderers = [];
    [Authored] private List<Material> m_materials = [];

    protected override void OnWake()
    {
        if (m_renderers.Count == 0 || m_materials.Count == 0)
        {
            m_log.Error("No materials or rendering assigned!", this);
            return;
        }
        var material = m_materials[Luck.Looks.Next(m_materials.Count)];
        // Replaces the renderer's whole material list with this single one. Being the shared
        // material, it is the same object for all of them.
        foreach (var renderer in m_renderers) renderer.SharedMaterials = [material];
    }
}
