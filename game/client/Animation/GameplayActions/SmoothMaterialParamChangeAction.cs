/*
 * Lowers one float parameter on the materials of the listed renderers frame by frame, and switches
 * the renderers' objects off once it has reached 0 on each material.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.GameplayActions;

/// <summary>Lets a value of the materials fade to nothing, and the meshes go with it.</summary>
public sealed class SmoothMaterialParamChangeAction : GameplayAction
{
    private const float NOTHING = 1e-6f;

    [Authored] private List<MeshRenderer> m_meshRenderers = [];
    [Authored] private string m_paramName = "";
    [Authored(Meaning = "How much goes in a second")] private float m_valueChangeSpeed = 1;

    private Material[] m_materials = [];

    public override async Task Invoke()
    {
        while (m_materials.Any(m => MathF.Abs(m.GetFloat(m_paramName)) > NOTHING))
        {
            foreach (var material in m_materials)
            {
                // At speed 0.5 a value of 1 takes two seconds. The clamp makes the last step land
                // on exactly 0, which ends the loop; the speed must be above 0 for that.
                material.SetFloat(m_paramName, Math.Clamp(material.GetFloat(m_paramName) - m_valueChangeSpeed * Time.Delta, 0, 1));
            }
            await Wait.Frame(this);
        }
        foreach (var renderer in m_meshRenderers) renderer.Object.SetActive(false);
    }

    protected override void OnCreated() => m_materials = [.. m_meshRenderers.Select(r => r.Material).OfType<Material>()];
}
