using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>What the avatar stands on. Whoever stands here feels every tap: pressed down, they spring back, and faster taps add up.</summary>
public sealed class ClickerStand : Component
{
    private const float MaxSquash = 0.22f;

    [Authored] private ParticleSystem? m_sparks;
    [Authored] private ParticleSystem? m_dust;
    [Authored(Meaning = "How hard a tap presses")] private float m_push = 2.6f;
    [Authored(Meaning = "How hard the body presses back")] private float m_stiffness = 420;
    [Authored(Meaning = "How soon it stands still again")] private float m_damping = 15;

    private Transform? m_body;
    private float m_squash;
    private float m_speed;

    /// <summary>Goes below whoever it is, and presses him from now on.</summary>
    public void Carry(Transform body)
    {
        m_body = body;
        Transform.Position = body.Position;
    }

    protected override void OnWake() => Hold(ServiceLocator.Get<ClickerViewModel>().onClickHandledCommand.Subscribe(_ => Press()));

    protected override void OnUpdate()
    {
        // Small steps, or a slow frame throws the spring out of its range.
        for (var left = Math.Min(Time.UnscaledDelta, 0.1f); left > 0; left -= 0.01f)
        {
            var step = Math.Min(left, 0.01f);
            m_speed += (-m_stiffness * m_squash - m_damping * m_speed) * step;
            m_squash = Math.Clamp(m_squash + m_speed * step, -MaxSquash, MaxSquash);
        }
        m_body?.LocalScale = new Vector3(1 + m_squash * 0.6f, 1 - m_squash, 1 + m_squash * 0.6f);
    }

    protected override void OnDisable() => m_body?.LocalScale = Vector3.One;

    private void Press()
    {
        if (!Object.ActiveInHierarchy) return;
        m_speed += m_push;
        m_sparks?.Play();
        m_dust?.Play();
    }
}
