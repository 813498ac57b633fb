using Ambervale.Lodestar;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.AVMeta;

/// <summary>
/// Shows the hub's banner at home, once the first lessons are over and the hub is there for the player. What waits there
/// says nothing to somebody who never was in the hub: he is told what it is, once the hub's own call has gone by, for a while at
/// each homecoming. Who knows it is reminded now and then.
/// </summary>
public sealed class HomeBanner : KeelBehaviour
{
    private const string WAS_OPENED = "HubWasOpened";
    private const float REMINDER_SECONDS = 25;
    private const float INVITATION_SECONDS = 45;
    private const float SECONDS_BETWEEN = 30 * 60;

    [Authored] private SceneObject m_banner = null!;
    [Authored(Meaning = "Until he has been in the hub")] private Button m_invitation = null!;

    private double m_remindedAt = double.MinValue;
    private bool m_wasCalled;
    private bool m_isInviting;
    private float m_invitationLeft;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private AVMetaModule hub { get; set; } = null!;

    protected override void OnCreated()
    {
        m_invitation.Clicked.Add(LodestarAPI.ShowMetaMainScreen);
        LodestarAPI.events.MetaOpenedEvent += Remember;
        LodestarAPI.events.NotificationStartEvent += Hide;
        LodestarAPI.events.NotificationEndEvent += OnCallEnd;
        LodestarAPI.events.InitCompleteEvent += OnHubReady;
        Scenes.ActiveChanged += Show;
        Show(Scenes.Active);
    }

    protected override void OnUpdate()
    {
        m_invitation.Object.SetActive(m_isInviting && hub.isPlayerFree);
        if (m_invitation.Object.ActiveSelf && (m_invitationLeft -= Time.Delta) < 0) m_isInviting = false;
        if (m_banner.ActiveSelf && Time.RealNow > m_remindedAt + REMINDER_SECONDS) m_banner.SetActive(false);
    }

    protected override void OnDestroy()
    {
        LodestarAPI.events.MetaOpenedEvent -= Remember;
        LodestarAPI.events.NotificationStartEvent -= Hide;
        LodestarAPI.events.NotificationEndEvent -= OnCallEnd;
        LodestarAPI.events.InitCompleteEvent -= OnHubReady;
        Scenes.ActiveChanged -= Show;
    }

    private void Remember()
    {
        Preferences.Set(WAS_OPENED, 1);
        m_remindedAt = Time.RealNow;
        Hide();
    }

    /// <summary>Hides the game's own invitation into the hub: when the hub opens, and while it shows a notice of its own.</summary>
    private void Hide()
    {
        m_isInviting = false;
        m_banner.SetActive(false);
        m_invitation.Object.SetActive(false);
    }

    private void OnCallEnd()
    {
        m_wasCalled = true;
        Show(Scenes.Active);
    }

    private void OnHubReady() => Show(Scenes.Active);

    private void Show(Scene scene)
    {
        var isThere = scene.Name == "Home" && gameState.currentTutorialStep >= TutorialStepType.COMPLETE;
        var knowsHub = Preferences.Has(WAS_OPENED);
        // When the hub has no news, its banner praises the prizes for cards, which mean nothing to a player who hasn't yet been shown his cards.
        var knowsCards = !LodestarAPI.isInitializedSuccess || LodestarAPI.hasShownCards;
        var isDue = isThere && knowsHub && knowsCards && Time.RealNow > m_remindedAt + SECONDS_BETWEEN;
        if (isDue) m_remindedAt = Time.RealNow;
        m_banner.SetActive(isDue);
        m_isInviting = isThere && !knowsHub && m_wasCalled && LodestarAPI.isInitializedSuccess;
        m_invitationLeft = INVITATION_SECONDS;
    }
}
