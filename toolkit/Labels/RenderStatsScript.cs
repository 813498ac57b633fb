/*
 * Shows the cost of drawing in a label, from two sources of different age. The GPU's numbers are
 * read in each update, while Scan walks the scene's renderers and keeps its counts in fields for
 * two seconds.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>What drawing costs right now, for whoever builds the places.</summary>
public sealed class RenderStatsScript : Component
{
    private const float SCAN_SECONDS = 2;

    [Authored] private Label m_statsText = null!;

    private float m_scanTimer;
    private int m_objects;
    private int m_materials;

    /// <summary>
    /// Zero makes the first update after enabling scan at once, so old counts aren't shown.
    /// </summary>
    protected override void OnEnable() => m_scanTimer = 0;

    protected override void OnUpdate()
    {
        if ((m_scanTimer -= Time.UnscaledDelta) <= 0) Scan();
        var gpu = Gpu.Current;
        // The lower bound avoids a division by zero and caps the rate shown at 10000.
        m_statsText.SetNumbers(
            "Draw Calls: {0:0}\nTriangles: {1:0}\nNumber of gameobjects:  {2:0}\nNumber of materials:  {3:0}\nBatches count:  {4:0}\nFPS: {5:0}",
            gpu.DrawCalls, gpu.Triangles, m_objects, m_materials, gpu.Batches, 1 / MathF.Max(Time.UnscaledDelta, 0.0001f));
    }

    private void Scan()
    {
        m_scanTimer = SCAN_SECONDS;
        var renderers = Scenes.FindAll<Renderer>().Where(r => r is MeshRenderer or SkinnedMeshRenderer).ToList();
        m_objects = renderers.Count;
        // A material shared by several renderers counts once.
        m_materials = renderers.SelectMany(r => r.SharedMaterials).Distinct().Count();
    }
}
