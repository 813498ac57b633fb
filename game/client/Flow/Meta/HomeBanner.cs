using Ambervale.Lodestar;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.AVMeta;

/// <summary>
/// Shows the hub's banner at home, once the first lessons are over and the hub is there for the player. What waits there
/// says nothing to somebody who never was in the hub: he is told what it is, once the hub's own call has gone by.
/// </summary>
public sealed class HomeBanner : KeelBehaviour
{
    private const string WAS_OPENED = "HubWasOpened";

    [Authored] private SceneObject m_banner = null!;
    [Authored(Meaning = "Until he has been in the hub")] private Button m_invitation = null!;

    private bool m_isCalling;
    private bool m_wasCalled;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        m_invitation.Clicked.Add(LodestarAPI.ShowMetaMainScreen);
        LodestarAPI.events.MetaOpenedEvent += Remember;
        LodestarAPI.events.NotificationStartEvent += OnCall;
        LodestarAPI.events.NotificationEndEvent += OnCallEnd;
        Scenes.ActiveChanged += Show;
        Show(Scenes.Active);
    }

    protected override void OnDestroy()
    {
        LodestarAPI.events.MetaOpenedEvent -= Remember;
        LodestarAPI.events.NotificationStartEvent -= OnCall;
        LodestarAPI.events.NotificationEndEvent -= OnCallEnd;
        Scenes.ActiveChanged -= Show;
    }

    private void Remember()
    {
        Preferences.Set(WAS_OPENED, 1);
        Show(Scenes.Active);
    }

    private void OnCall()
    {
        m_isCalling = true;
        Show(Scenes.Active);
    }

    private void OnCallEnd()
    {
        (m_isCalling, m_wasCalled) = (false, true);
        Show(Scenes.Active);
    }

    /// <summary>What the hub calls out itself isn't said twice.</summary>
    private void Show(Scene scene)
    {
        var isThere = scene.Name == "Home" && gameState.currentTutorialStep >= TutorialStepType.COMPLETE && !m_isCalling;
        var knowsHub = Preferences.Has(WAS_OPENED);
        m_banner.SetActive(isThere && knowsHub);
        m_invitation.Object.SetActive(isThere && !knowsHub && m_wasCalled);
    }
}
