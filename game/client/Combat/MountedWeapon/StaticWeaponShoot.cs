/*
 * Sends one ray from the muzzle for each OnShoot and hurts what it meets first, if that is a
 * target of the horde fight. Every call ends in exactly one of two events: ShotDamaged with the
 * place, or ShotCanceled when the weapon is overheated, the ray meets nothing or the thing it
 * meets can't be hurt.
 */
using System.Numerics;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.Combat.Interfaces;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Each shot hurts the first thing in its way; boards don't count.</summary>
public sealed class StaticWeaponShoot : KeelBehaviour, IShootListener
{
    [Authored(Meaning = "The muzzle; shots go along its forward axis")] private Transform m_bulletOrigin = null!;
    [Authored] private float m_maxShootDistance = 80;

    private OverheatController m_overheatController = null!;

    /// <summary>With the place that was hit.</summary>
    public event Action<Vector3>? ShotDamaged;

    /// <summary>Nothing was hurt.</summary>
    public event Action? ShotCanceled;

    public float shootDistance => m_maxShootDistance;

    public int damage { get; private set; }

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;

    public void OnShoot()
    {
        if (!TryShoot()) ShotCanceled?.Invoke();
    }

    protected override void OnCreated()
    {
        // Read once: a later change of the setting doesn't reach this weapon.
        damage = gameSettings.hordeWeaponDamage;
        m_overheatController = GetComponent<OverheatController>()!;
        this.CheckNotNull(m_overheatController);
    }

    private bool TryShoot()
    {
        if (m_overheatController.isOverheated) return false;
        var (origin, layers) = (m_bulletOrigin, QuarryPhysics.TargetingLayerMask);
        if (!Physics.Raycast(origin.Position, origin.Forward, out var hit, m_maxShootDistance, layers, TriggerMode.Ignore)) return false;
        // The ray isn't followed any further, so a wall shields whoever stands behind it.
        if (hit.Collider.GetComponent<IHordeDamageTarget>() is not { } target) return false;
        // Listeners hear of the hit before the target takes the damage, and so before anything
        // that its death may set off.
        ShotDamaged?.Invoke(hit.Point);
        target.SetDamage(damage);
        return true;
    }
}
