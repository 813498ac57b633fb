using AV.Q4.Client.Core.UI.GlobalMap;
using AV.Q4.Client.Signals;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Where to go from here.</summary>
public sealed class GlobalMapPanel : TweenedWindow
{
    [Authored] private Button? m_closeButton;
    [Authored] private PlayerHealthbar? m_healthbar;
    [Authored] private Image? m_land;
    [Authored(Meaning = "The music while the map is open")] private SoundRef m_mapSoundEvent;

    private bool m_isTripBeginning;

    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;

    /// <summary>Unpacks the land, which takes 20 MB, so that the game needn't stand still when the map first opens.</summary>
    public void PrepareLand() => m_land?.Sprite?.Prepare();

    /// <summary>Closes the map, but lets its music play on until the player sets off.</summary>
    public void CloseForTrip()
    {
        m_isTripBeginning = true;
        this.CloseIfOpen();
        m_isTripBeginning = false;
    }

    protected override void OnOpening()
    {
        m_healthbar?.Show();
        if (!m_mapSoundEvent.IsEmpty) locationAudioPlayer.ChangeMainTheme(m_mapSoundEvent);
    }

    protected override void OnClosed()
    {
        m_healthbar?.Hide();
        if (!m_isTripBeginning) locationAudioPlayer.PlayOriginalTheme();
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // The window of the place that is chosen on the map closes together with the map.
        if (state == WindowState.Closing) windowManager.FindWindow<MapLevelPanel>()?.Close();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_closeButton?.Clicked.Add(() => CloseAsync().Forget(this));
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    protected override void OnDestroy() => signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    /// <summary>New players don't see the map for a while; the lesson that leads to it prepares it for them.</summary>
    private void OnLocationInitialized()
    {
        if (tutorialStateProvider.currentTutorialStep >= TutorialStepType.FIRST_OPEN_MAP) PrepareLand();
    }
}
