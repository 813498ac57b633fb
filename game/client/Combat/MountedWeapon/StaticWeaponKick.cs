/*
 * Adds a small random turn to the view for each shot and lets it fade away, always starting from
 * the rotation that the view had on waking.
 */
using System.Numerics;
using AV.Q4.Client.Core.Combat.Interfaces;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Every shot throws the view up a little, and never twice in the same way.</summary>
[ClassOrder(11)]
public sealed class StaticWeaponKick : Component, IShootListener
{
    private const float RECOVERY = 16;

    [Authored] private Transform m_view = null!;
    [Authored(Meaning = "Degrees")] private float m_strength = 0.3f;

    private OverheatController m_overheatController = null!;
    private Quaternion m_rest;
    private Vector2 m_kick;

    public void OnShoot()
    {
        // The trigger goes on calling while the weapon is overheated, and no shot leaves it then.
        if (!m_overheatController.isOverheated) m_kick += new Vector2(-1, Luck.Fate.NextSingle() - 0.5f) * m_strength;
    }

    protected override void OnWake()
    {
        m_overheatController = GetComponent<OverheatController>()!;
        m_rest = m_view.LocalRotation;
    }

    protected override void OnLateUpdate()
    {
        // Exponential, so the recovery doesn't depend on the frame rate: after 0.1 seconds about a
        // fifth of a kick is left.
        m_kick *= MathF.Exp(-RECOVERY * Time.Delta);
        m_view.LocalRotation = m_rest * Rotations.Euler(new Vector3(m_kick, 0));
    }
}
