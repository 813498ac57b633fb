/*
 * Copies the test group's name from the configs into the model and tells analytics about a change.
 * A report needs both a changed name and ready analytics, in whichever order they come. That is
 * why the name and the readiness both lead to Report.
 */
using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Which test group the configs put the player into; reported as soon as somebody listens.</summary>
public sealed class AbTestsViewModel : ViewModel
{
    private readonly IConfigService m_configService;
    private readonly IAnalyticsService m_analyticsService;
    /// <summary>
    /// Stays true once set, so a change found before analytics is ready is reported later.
    /// </summary>
    private bool m_wasAbTestSwitch;

    public AbTestsViewModel(IModel model, IConfigService configService, IAnalyticsService analyticsService) : base(model)
    {
        m_configService = configService;
        m_analyticsService = analyticsService;
        // A reactive property sends its present value on subscribing; Skip(1) drops that, since it
        // is no change.
        abTestName.Skip(1).Subscribe(_ => Report());
        configService.onConfigsUpdated.Subscribe(_ => ReadName());
        analyticsService.isAnalyticsReady.Subscribe(_ => Report());
    }

    public ReadOnlyReactiveProperty<string?> abTestName => model.abTestName;

    private void ReadName()
    {
        var name = m_configService.GetConfig<AbTestClientData>(ConfigsNames.AB_TEST_CLIENT_DATA)?.abTestName;
        if (name == model.abTestName.Value) return;
        // First, since the change is reported from within the assignment.
        m_wasAbTestSwitch = true;
        model.abTestName.Value = name;
    }

    private void Report()
    {
        if (m_wasAbTestSwitch && m_analyticsService.isAnalyticsReady.CurrentValue) m_analyticsService.AbTestChanged();
    }
}
