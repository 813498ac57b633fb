/*
 * Controls when a mounted weapon can be taken. With an upgradable view beside it, the object is
 * withdrawn while that environment is below its top level or when no horde is there on start, and
 * offered again once the level is reached. Without such a view none of this gating is set up.
 * Using the object then asks the mediator whether all required environment is upgraded, and either
 * enables the weapon or shows a refusal bubble.
 */
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Where the player takes the mounted weapon: once its rampart is whole, and only against a horde.</summary>
public sealed class InteractiveStaticWeapon : BaseInteractiveObject
{
    private const float REFUSAL_TIME = 3;
    private const string REFUSAL = "static_weapon_refused";

    [Authored] private StaticWeapon m_staticWeapon = null!;

    private UpgradableEnvironmentView? m_upgradableEnvironmentView;

    public override InteractionType interactionType => InteractionType.STAY_TO_STATIC_WEAPON;

    [Dependency] private IUpgradableEnvironmentsMediator upgradableEnvironmentsMediator { get; set; } = null!;
    [Dependency] private ISpeechBubblePresenter speechBubblePresenter { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    private IReadOnlyUpgradableEnvironment? environment => m_upgradableEnvironmentView?.readOnlyUpgradableEnvironment;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, TryEnableStaticWeapon);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_upgradableEnvironmentView = GetComponent<UpgradableEnvironmentView>();
        if (m_upgradableEnvironmentView == null) return;
        m_upgradableEnvironmentView.Initialized += OnViewInitialized;
        // The manager may be ready already, in which case its event can't be waited for and the
        // handler is called directly.
        if (hordeModeManager.isInitialized) OnHordeManagerInitialized();
        else hordeModeManager.Initialized += OnHordeManagerInitialized;
    }

    protected override void OnDestroy()
    {
        // Mirrors the early return in OnCreated: without a view nothing was subscribed.
        if (m_upgradableEnvironmentView == null) return;
        hordeModeManager.Initialized -= OnHordeManagerInitialized;
        m_upgradableEnvironmentView.Initialized -= OnViewInitialized;
        environment?.StateUpdated -= OnStateUpdated;
    }

    private void OnHordeManagerInitialized()
    {
        // Harmless when called straight from OnCreated, since removing a handler that was never
        // added does nothing.
        hordeModeManager.Initialized -= OnHordeManagerInitialized;
        if (!hordeModeManager.hasHordeOnStart) interactionManager.UnregisterInteractiveObject(this);
    }

    private void OnViewInitialized()
    {
        m_upgradableEnvironmentView!.Initialized -= OnViewInitialized;
        // Already at the top level: the object stays as it is and no updates need watching.
        if (environment!.isMaxLevel) return;
        interactionManager.UnregisterInteractiveObject(this);
        environment.StateUpdated += OnStateUpdated;
    }

    private void OnStateUpdated()
    {
        // Both conditions must hold, so reaching the top level without a horde doesn't bring the
        // object back.
        if (!environment!.isMaxLevel || !hordeModeManager.hasHordeOnStart) return;
        environment.StateUpdated -= OnStateUpdated;
        interactionManager.RegisterInteractiveObject(this);
    }

    private void TryEnableStaticWeapon()
    {
        NotifyInteractionCompleted();
        if (upgradableEnvironmentsMediator.IsAllRequiredEnvironmentUpgraded())
        {
            // Withdrawn before the weapon is enabled, so it isn't offered again while in use; a
            // refusal leaves it registered for another try.
            interactionManager.UnregisterInteractiveObject(this);
            m_staticWeapon.EnableWeapon();
        }
        else
        {
            speechBubblePresenter.ShowPlayerSpeechBubble(new SpeechBubbleSettings(REFUSAL_TIME,
                LocalizationExtensions.CreateStringUI(REFUSAL).ToString()));
        }
    }
}
