using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A button for what can't be undone: it comes only after some seconds to think.</summary>
public sealed class ButtonWithTimerComponent : Component
{
    [Authored] private int m_secondsDelay = 3;
    [Authored] private Button m_button = null!;
    [Authored] private Label m_timerText = null!;
    [Authored(Meaning = "Shown meanwhile")] private SceneObject m_timerObject = null!;
    [Authored] private SceneObject m_buttonObject = null!;

    private int m_remainingTime;
    private IDisposable? m_timer;

    public Button button => m_button;

    public void StartTimer()
    {
        m_remainingTime = m_secondsDelay;
        m_timer = Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => ProcessTimer());
        ProcessTimer();
    }

    public void StopTimer()
    {
        m_timer?.Dispose();
        Show(isReady: true);
    }

    public void ProcessTimer()
    {
        if (m_remainingTime < 1)
        {
            StopTimer();
            return;
        }
        m_timerText.Text = $"{m_remainingTime} {ServiceLocator.Get<ILocalizationService>().GetStringById(LocalesConstants.UI_COMMON_SEC_SUFFIX)}";
        m_remainingTime--;
    }

    protected override void OnEnable()
    {
        Show(isReady: false);
        StartTimer();
    }

    protected override void OnDisable() => StopTimer();

    private void Show(bool isReady)
    {
        m_timerObject.SetActive(!isReady);
        m_buttonObject.SetActive(isReady);
    }
}
