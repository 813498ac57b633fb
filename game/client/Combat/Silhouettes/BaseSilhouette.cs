using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Lets a figure be seen through whatever hides it.</summary>
public abstract class BaseSilhouette : Component
{
    [Authored(Meaning = "Drawn where something stands in front of the figure")] private Material m_material = null!;

    private Material? m_own;

    public bool isShown { get; private set; }

    /// <param name="power">How bright its stripes are.</param>
    /// <param name="fill">How wide they are, from 0 to 1.</param>
    public void ApplyMaterials(SceneObject parent, Color color, float power, float fill)
    {
        m_own ??= m_material.Clone();
        m_own.SetColor("_SilhouetteColor", color);
        m_own.SetFloat("_SilhouettePower", power);
        m_own.SetFloat("_SilhouetteFill", fill);
        Show(parent, m_own);
        isShown = true;
    }

    protected void Remove()
    {
        Show(Object, null);
        isShown = false;
    }

    private static void Show(SceneObject parent, Material? material)
    {
        foreach (var renderer in parent.GetComponentsInChildren<Renderer>(includeInactive: true)) renderer.Hidden = material;
    }
}

/// <summary>How one side looks through walls.</summary>
public sealed class SilhouetteColor : IAuthoredRecord
{
    [Authored] public Color color { get; private set; } = Color.White;

    [Authored(Meaning = "How bright its stripes are")] public float power { get; private set; } = 1;

    [Authored(Meaning = "How wide they are, from 0 to 1")] public float fill { get; private set; } = 0.05f;
}
