using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

public sealed class PlayerView : Component, IPlayerView
{
    private static readonly ILog m_log = new Log<PlayerView>();

    [Authored(Meaning = "What stands for the player's place")] private Transform m_viewTransform = null!;

    private PlayerWeaponInstantiator m_weaponInstantiator = null!;
    private SceneObject? m_temporaryWeapon;
    private int m_weaponRequest;

    public event Action? Initialized;

    public bool isInitialized { get; private set; }

    public Transform playerTransform => m_viewTransform;

    public Vector3 pos => m_viewTransform.Position;

    public BaseAnimationView animationView { get; private set; } = null!;

    public AnimatorEventsProvider eventsProvider { get; private set; } = null!;

    public CustomAnimatorEvents customAnimatorEvents { get; private set; } = null!;

    public void SetWeaponActive(bool isActive) => m_weaponInstantiator.SetWeaponActive(isActive);

    public async Task ShowTemporaryWeapon(WeaponItem weapon)
    {
        if (m_temporaryWeapon.IsAlive()) m_log.Error("The player is already holding a temporary weapon!");
        var request = ++m_weaponRequest;
        var shown = await m_weaponInstantiator.ShowWeapon(weapon);
        if (request != m_weaponRequest)
        {
            // While the weapon was loading, it was put away or another one was taken.
            shown?.Destroy();
            return;
        }
        m_temporaryWeapon?.Destroy();
        m_temporaryWeapon = shown;
        shown?.SetActive(true);
    }

    public void HideTemporaryWeapon()
    {
        m_weaponRequest++;
        m_temporaryWeapon?.Destroy();
        m_temporaryWeapon = null;
    }

    protected override void OnWake()
    {
        animationView = GetComponent<BaseAnimationView>()!;
        eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true)!;
        customAnimatorEvents = GetComponentInChildren<CustomAnimatorEvents>(includeInactive: true)!;
        m_weaponInstantiator = GetComponentInChildren<PlayerWeaponInstantiator>(includeInactive: true)!;
        this.CheckNotNull(animationView);
        this.CheckNotNull(eventsProvider);
        this.CheckNotNull(m_weaponInstantiator);
        this.CheckNotNull(customAnimatorEvents);
        isInitialized = true;
        Initialized?.Invoke();
    }
}
