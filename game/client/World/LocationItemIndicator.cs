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
}

public sealed class LocationItemIndicator : KeelBehaviour, ILocationItemIndicator
{
    [Authored] private Vector3 m_offset;
    [Authored] private float m_radius = 2;
    [Authored(Meaning = "Drawn again, highlighted; left out: everything below")] private List<Renderer> m_meshRenderers = [];

    private BaseInteractiveObject? m_interactiveObject;

    public float radius => m_radius;

    public Vector3 pos => (m_interactiveObject.IsAlive() ? m_interactiveObject.pos : Vector3.Zero) + m_offset;

    public IInteractiveObject? interactiveObject => m_interactiveObject;

    public IReadOnlyList<Renderer> renderers => m_meshRenderers;

    [Dependency] private ILocationItemIndicatorRegistry registry { get; set; } = null!;

    protected override void OnCreated()
    {
        m_interactiveObject = GetComponentInChildren<BaseInteractiveObject>(includeInactive: true);
        this.CheckNotNull(m_interactiveObject);
        if (m_meshRenderers.Count == 0) Object.GetComponentsInChildren(m_meshRenderers, includeInactive: true);
    }

    protected override void OnEnable() => registry.RegisterIndicator(this);

    protected override void OnDisable() => registry.UnregisterIndicator(this);
}
