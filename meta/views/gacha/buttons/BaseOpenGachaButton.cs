/*
 * Holds what the buttons that open chests share: the amount per press, the tutorial gate and the
 * triggers for redrawing. SetupAction supplies what a press does, and OpenChests passes it the
 * amount, whether a click or a derived class calls it. Derived classes say in IsEnoughMoneyForOpen
 * whether the player can pay and show the result of CanBeOpened in Redraw. An override of OnWake
 * must call the base, or changes of tutorial and configs no longer redraw.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;

/// <summary>Opens chests. Each kind pays in its own way, and can be pressed while the player has what it takes.</summary>
public abstract class BaseOpenGachaButton : Component
{
    [Authored(Meaning = "Chests that one press opens")] private int m_openAmount = 1;
    [Authored(Meaning = "Also at some steps of the tutorial")] private bool m_canBePressedInTutorial;
    [Authored(Meaning = "At these steps")] private List<string> m_tutorialEnableStates = [];
    [Authored] private Button m_button = null!;
    [Authored] private string m_tutorialId = TutorialConstants.GACHA_TUTORIAL_ID;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    private Action<int>? m_buttonClickAction;

    protected int openAmount => m_openAmount;

    protected Button button => m_button;

    protected static GachaViewModel gachaViewModel => ServiceLocator.Get<GachaViewModel>();

    protected static CurrenciesViewModel currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    protected FullGachaData? gacha => gachaViewModel.currentGacha.CurrentValue;

    /// <summary>
    /// NONE while no chest is current, so a check for a certain kind fails without a null test of
    /// its own.
    /// </summary>
    protected GachaType gachaType => gacha?.m_key.GetGachaType() ?? GachaType.NONE;

    /// <param name="action">Takes how many chests to open.</param>
    public void SetupAction(Action<int> action)
    {
        m_buttonClickAction = action;
        m_button.Clicked.Add(OpenChests);
    }

    public bool CanBeOpened()
    {
        // A lesson's step lifts only the tutorial gate; the player must be able to pay in either
        // case.
        var isPartOfLesson = m_canBePressedInTutorial && m_tutorialEnableStates.Contains(GetTutorialStep() ?? "");
        return (isPartOfLesson || m_tutorialViewModel.IsFinished(m_tutorialId)) && IsEnoughMoneyForOpen();
    }

    protected abstract void Redraw();

    protected abstract bool IsEnoughMoneyForOpen();

    /// <summary>
    /// Does nothing until SetupAction has been called.
    /// </summary>
    protected void OpenChests() => m_buttonClickAction?.Invoke(m_openAmount);

    protected override void OnWake()
    {
        // Skip drops the first value, so only later changes redraw; the first drawing comes from
        // OnEnable.
        RedrawOn(m_tutorialViewModel.ObserveFinished(m_tutorialId).Skip(1));
        RedrawOn(m_tutorialViewModel.ObserveStep(m_tutorialId).Skip(1));
        RedrawOn(configService.onConfigsUpdated);
    }

    protected override void OnEnable() => Redraw();

    protected void RedrawOn<T>(Observable<T> changes) => Hold(changes.Subscribe(_ => Redraw()));

    private string? GetTutorialStep() => m_tutorialViewModel.currentStepDictionary.GetValueOrDefault(m_tutorialId)?.Value;
}
