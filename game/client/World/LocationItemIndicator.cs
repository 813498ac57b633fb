/*
 * Marks an object as something the indicator controller may highlight. On creation it finds the
 * interactive object and the renderers below it; while enabled it stands in the registry, which
 * reads its position, radius, renderers and material settings through the interface. The settings
 * are a plain record that writes its values into whichever material it is handed.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Quest;

/// <summary>A sphere of light around something that lies about.</summary>
public interface ILocationItemIndicator
{
    float radius { get; }

    Vector3 pos { get; }

    IInteractiveObject? interactiveObject { get; }

    IReadOnlyList<Renderer> renderers { get; }

    /// <summary>How its sphere looks.</summary>
    IndicatorMaterialSettings materialSettings { get; }
}

/// <summary>Of the sphere: its bright rim, and a second ring further in.</summary>
public sealed class IndicatorMaterialSettings : IAuthoredRecord
{
    [Authored(Meaning = "How thin the ring is")] private float m_depthPower = 8;
    [Authored(Meaning = "Where the ring lies: 0 at the rim, 1 in the middle")] private float m_depthMidPoint = 0.5f;
    [Authored(Meaning = "How bright the ring is")] private float m_depthMidPointStrength;
    [Authored(Meaning = "1 if the ring fades towards the middle")] private float m_depthFresnel;
    [Authored(Meaning = "How bright the rim is")] private float m_colorFresnel = 1;
    [Authored(Meaning = "How thin the rim is")] private float m_colorFresnelPower = 2.6f;

    /// <summary>
    /// Overwrites all six shader values, so a material used before for another indicator keeps
    /// nothing of that one's look.
    /// </summary>
    public void ApplyTo(Material material)
    {
        material.SetFloat("_DepthPower", m_depthPower);
        material.SetFloat("_DepthMidPoint", m_depthMidPoint);
        material.SetFloat("_DepthMidPointStrength", m_depthMidPointStrength);
        material.SetFloat("_DepthFresnel", m_depthFresnel);
        material.SetFloat("_ColorFresnel", m_colorFresnel);
        material.SetFloat("_ColorFresnelPower", m_colorFresnelPower);
    }
}

public sealed class LocationItemIndicator : KeelBehaviour, ILocationItemIndicator
{
    [Authored] private Vector3 m_offset;
    [Authored] private float m_radius = 2;
    [Authored] private IndicatorMaterialSettings m_materialSettings = new();
    [Authored(Meaning = "Drawn again, highlighted; left out: everything below")] private List<Renderer> m_meshRenderers = [];

    private BaseInteractiveObject? m_interactiveObject;

    public float radius => m_radius;

    /// <summary>
    /// Follows the interactive object as it moves. Once that is gone, only the offset remains: with
    /// an offset of (0, 1, 0) the result is (0, 1, 0) in the world.
    /// </summary>
    public Vector3 pos => (m_interactiveObject.IsAlive() ? m_interactiveObject.pos : Vector3.Zero) + m_offset;

    public IInteractiveObject? interactiveObject => m_interactiveObject;

    public IReadOnlyList<Renderer> renderers => m_meshRenderers;

    public IndicatorMaterialSettings materialSettings => m_materialSettings;

    [Dependency] private ILocationItemIndicatorRegistry registry { get; set; } = null!;

    protected override void OnCreated()
    {
        // Inactive children count too, so an item that is hidden at creation is still found.
        m_interactiveObject = GetComponentInChildren<BaseInteractiveObject>(includeInactive: true);
        this.CheckNotNull(m_interactiveObject);
        // Only an empty list is filled; renderers chosen by hand are left as they are.
        if (m_meshRenderers.Count == 0) Object.GetComponentsInChildren(m_meshRenderers, includeInactive: true);
    }

    /// <summary>
    /// Registration follows the enabled state, so a disabled indicator is no candidate for the
    /// controller.
    /// </summary>
    protected override void OnEnable() => registry.RegisterIndicator(this);

    protected override void OnDisable() => registry.UnregisterIndicator(this);
}
