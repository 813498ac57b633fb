using AV.Q4.Client.Core.UI.GlobalMap;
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
        m_land?.Sprite?.Prepare();
    }
}
