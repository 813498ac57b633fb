using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>
/// Stands beside the window of every popup: closes it, says what it is about, and tells whoever opened it when it is gone. Its
/// data comes before the first waking, so nothing in an Init may need what <see cref="OnWake"/> does.
/// </summary>
public abstract class BasePopupView : Component
{
    [Authored] private Button? m_closeButton;
    [Authored(Meaning = "All that lies round the popup; a tap on it closes most of them")] private Button? m_backgroundButton;
    [Authored(Meaning = "Title")] private AVLocalisedRichText? m_labelText;
    [Authored(Meaning = "Hidden while there is nothing to say")] private AVLocalisedRichText? m_infoText;
    [Authored] private bool m_playOpenPopupSound = true;

    private Action? m_closeAction;
    private bool m_backButtonHaveListener;

    protected BaseWindow baseWindow => field ??= GetComponent<BaseWindow>()!;

    protected static IUIService uiService => ServiceLocator.Get<IUIService>();

    protected AVLocalisedRichText? infoText => m_infoText;

    protected Button? backgroundButton => m_backgroundButton;

    /// <param name="closeAction">Called at every closing, whatever closes it, until another Init.</param>
    public void BaseInit(string? titleKey = null, string? textKey = null, Action? closeAction = null, bool closesByBackground = true)
    {
        m_labelText?.SetKey(titleKey);
        m_infoText?.SetKey(textKey);
        m_infoText?.Object.SetActive(!string.IsNullOrEmpty(textKey));
        m_closeAction = closeAction;
        m_backButtonHaveListener = closesByBackground;
    }

    /// <summary>Closes the popup. Does nothing when it is closing already, since impatient players press twice.</summary>
    public virtual void ClosePopupWindow()
    {
        if (baseWindow.state == WindowState.OPEN) uiService.Close(baseWindow.controllerKey, baseWindow.key);
    }

    protected override void OnWake()
    {
        m_closeButton?.Clicked.Add(ClosePopupWindow);
        m_backgroundButton?.Clicked.Add(OnBackgroundClicked);
    }

    protected override void OnEnable()
    {
        if (m_playOpenPopupSound) PlayOpenPopupSound();
    }

    protected override void OnDisable() => m_closeAction?.Invoke();

    protected virtual void PlayOpenPopupSound()
    {
        ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(AudioEventsConstants.POPUP_OPEN_SOUND_EVENT);
    }

    protected virtual void OnBackgroundClicked()
    {
        if (m_backButtonHaveListener) ClosePopupWindow();
    }
}
