/*
 * Gives an image its own clone of its material and writes two animated numbers into it at each
 * late update. OnWake clones only when the material has both properties; otherwise m_material
 * stays null and the writes do nothing.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Hands two numbers that an animation drives to the shader of an image.</summary>
public sealed class EqualizerShaderChanger : Component
{
    [Authored] private Image m_image = null!;
    [Authored(Meaning = "Driven by an animation")] private float m_currentAngleValue;
    [Authored(Meaning = "Driven by an animation")] private float m_currentColorAlphaValue = 1;
    [Authored(Meaning = "What the shader calls the first")] private string m_angleProperty = "_EqualizerAngle";
    [Authored(Meaning = "What it calls the second")] private string m_equalizerAlpha = "_EqualizerAlpha";

    private Material? m_material;

    protected override void OnWake()
    {
        if (m_image.Material is not { } shared || !shared.Has(m_angleProperty) || !shared.Has(m_equalizerAlpha)) return;
        // Cloned so that other images with the same material don't take on these values.
        m_image.Material = m_material = shared.Clone();
    }

    /// <summary>
    /// Late, so that what an animation set in this frame is what gets written.
    /// </summary>
    protected override void OnLateUpdate() => ChangeMaterialProperties();

    public void ChangeMaterialProperties()
    {
        m_material?.SetFloat(m_angleProperty, m_currentAngleValue);
        m_material?.SetFloat(m_equalizerAlpha, m_currentColorAlphaValue);
    }
}
