using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>Shows only what lies below a moving height, or only what lies above it.</summary>
public sealed class GeometricCutout : Component
{
    [Authored(Meaning = "Its height is where models end")] private Transform m_target = null!;
    [Authored(Meaning = "Shows what lies above")] private bool m_isInverted;

    private readonly List<(Material Material, Shader Whole)> m_materials = [];
    private readonly Vector4[] m_cutout = new Vector4[1];

    public void Add(SceneObject model)
    {
        foreach (var material in model.GetComponentsInChildren<Renderer>(includeInactive: true).SelectMany(r => r.Materials))
        {
            m_materials.Add((material, material.Shader));
            material.Shader = Shader.Find(material.Shader.Name, "DISSOLVE");
            material.SetVectors("uCutout", m_cutout);
        }
        Refresh();
    }

    public void Clear()
    {
        foreach (var (material, whole) in m_materials) material.Shader = whole;
        m_materials.Clear();
    }

    protected override void OnLateUpdate() => Refresh();

    private void Refresh() => m_cutout[0] = new Vector4(m_target.Position, m_isInverted ? -1 : 1);
}
