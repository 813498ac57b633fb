using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Dressing;

/// <summary>Puts a weapon into a hand and teaches its owner how to use it.</summary>
public sealed class PlayerWeaponInstantiator : KeelBehaviour
{
    [Authored(Meaning = "The hand")] private Transform m_weaponAttachTransform = null!;
    [Authored] private Animator m_animator = null!;
    [Authored(Meaning = "None for a figure that is only looked at")] private PlayerCombatEvents? m_combatEvents;

    private SceneObject? m_currentWeapon;
    private int m_request;
    private bool m_isPutAway;

    /// <summary>A new model is in the hand and can be used.</summary>
    public event Action<SceneObject>? WeaponLoaded;
    public event Action? WeaponRemoved;

    [Dependency] private IWeaponResourcePreloader weaponPreloader { get; set; } = null!;

    /// <summary>The old model stays in the hand until the new one is there. Of several calls the last one counts.</summary>
    public async Task SetWeapon(WeaponItem weapon)
    {
        var request = ++m_request;
        var model = await ShowWeapon(weapon);
        await WaitForHands(request);
        if (request != m_request || IsDestroyed)
        {
            model.Destroy();
            return;
        }
        model.GetComponentInChildren<CharacterWeapon>(includeInactive: true)?.Initialize(weapon.itemConfig);
        m_currentWeapon?.Destroy();
        m_currentWeapon = model;
        model.SetActive(true);
        if (await ApplyResources(weapon.itemConfig.GetWeaponType(), request)) WeaponLoaded?.Invoke(model);
    }

    /// <summary>A model that belongs to the caller, still hidden. What the player holds stays as it is.</summary>
    public async Task<SceneObject> ShowWeapon(WeaponItem weapon)
    {
        var model = await weaponPreloader.InstantiateAsync(weapon.config.prefab, m_weaponAttachTransform);
        model.SetActive(false);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalRotation = Quaternion.Identity;
        return model;
    }

    public async Task RemoveWeapon()
    {
        var request = ++m_request;
        await WaitForHands(request);
        if (request != m_request) return;
        m_currentWeapon?.Destroy();
        m_currentWeapon = null;
        // Told only once the clips of the bare hands are loaded, since the speed of blows is worked out from these clips.
        if (await ApplyResources(WeaponType.FIST, request)) WeaponRemoved?.Invoke();
    }

    public void SetWeaponActive(bool isActive)
    {
        m_isPutAway = !isActive;
        m_currentWeapon.OrNull()?.SetActive(isActive);
    }

    protected override void OnDestroy()
    {
        m_request++;
        m_currentWeapon?.Destroy();
        m_currentWeapon = null;
        WeaponRemoved?.Invoke();
    }

    /// <summary>
    /// Waits until the player may hold a weapon again. A weapon replaces his clips: on a ladder he would stand upright instead of
    /// climbing.
    /// </summary>
    private async Task WaitForHands(int request)
    {
        if (m_isPutAway) await Wait.Until(() => !m_isPutAway || request != m_request, this);
    }

    private async Task<bool> ApplyResources(WeaponType type, int request)
    {
        var resources = await weaponPreloader.PreloadResourcesFor(type) ?? throw new InvalidOperationException($"Nobody knows how to use a {type}");
        if (request != m_request) return false;
        m_animator.Controller = resources.animatorController;
        m_animator.MakeOverride();
        (resources.animatorSettings ?? throw new InvalidOperationException($"There are no animator settings for a {type}")).ApplyTo(m_animator);
        m_combatEvents?.eventPackage = resources.combatEvents;
        return true;
    }
}
