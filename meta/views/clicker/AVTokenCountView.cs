/*
 * Shows the token amount and counts it up to each new value. The displayed count drives the label:
 * OnEnable sets it straight to the known amount, then follows the combined property, and each
 * value from there starts a CountUp that ends the one before.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>The player's tokens. It counts up in steps, and waits for rewards that are still flying.</summary>
public sealed class AVTokenCountView : Component
{
    [Authored] private Label m_countField = null!;
    [Authored(Meaning = "How the amount is written")] private string m_formater = "F4";
    [Authored(Meaning = "Steps of one count-up")] private int m_changeSteps = 10;
    [Authored(Meaning = "Seconds from step to step")] private float m_period = 0.1f;

    private static CurrenciesViewModel m_currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();
    private static ICombineSubscriptionService m_combineSubscriptionService => ServiceLocator.Get<ICombineSubscriptionService>();

    private readonly ReactiveProperty<decimal> m_currentDisplayedCount = new();
    private IDisposable? m_subscription;

    /// <summary>A count-up that isn't the latest ends.</summary>
    private int m_counting;

    protected override void OnWake()
    {
        Hold(m_currentDisplayedCount.Subscribe(count => m_countField.Text = count.ToString(m_formater)));
    }

    protected override void OnEnable()
    {
        var tokens = m_currenciesViewModel.fiatAvmtCurrency;
        // What came in while the view was off is shown at once. An unknown amount leaves the old
        // number.
        m_currentDisplayedCount.Value = tokens.CurrentValue?.amount ?? m_currentDisplayedCount.Value;
        m_subscription = m_combineSubscriptionService.CombinedProperty(tokens, ReactiveFlagConstants.CAN_CHANGE_AV_FIAT_COUNT, true)
            .Subscribe(model => CountUp(model?.amount ?? m_currentDisplayedCount.Value).Forget(this));
    }

    protected override void OnDisable()
    {
        m_subscription?.Dispose();
        // Ends a running count-up at its next check, as disposing only stops new ones from
        // starting.
        m_counting++;
    }

    private async Task CountUp(decimal target)
    {
        var counting = ++m_counting;
        var count = m_currentDisplayedCount.Value;
        var step = (target - count) / m_changeSteps;
        while (counting == m_counting && m_currentDisplayedCount.Value < target)
        {
            count += step;
            // Rounding can leave the steps just short of the target: from 0 to 1 in 3 steps the
            // third reaches 0.999…, so a fourth runs and is cut to 1.
            m_currentDisplayedCount.Value = Math.Min(count, target);
            await Wait.RealSeconds(m_period, this);
        }
    }
}
