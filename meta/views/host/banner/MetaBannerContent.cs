/*
 * Pairs one banner type with its visuals and its button. The type alone decides the action: OnWake
 * asks GetActionType once and ties the button to the hub or to the support form. MetaBannerView
 * finds the content by its type and fades its group.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>One thing that the banner says, and what a tap on it does.</summary>
public sealed class MetaBannerContent : Component
{
    [Authored] private MetaBannerType m_metaBannerType;
    [Authored] private UiGroup m_canvasGroup = null!;
    [Authored] private Button? m_openMetaButton;

    public enum BannerActionType
    {
        NONE,
        OPEN_META,
        OPEN_SUPPORT_FORM,
    }

    public MetaBannerType metaBannerType => m_metaBannerType;

    public UiGroup canvasGroup => m_canvasGroup;

    /// <summary>
    /// The range relies on the order in MetaBannerType. INIT_ERROR and VERSION_ERROR stand before
    /// DEFAULT and so lead to support, while MAINTENANCE_ERROR, the last, opens the hub. Where a
    /// new member is put decides its action.
    /// </summary>
    public BannerActionType GetActionType() => m_metaBannerType switch
    {
        MetaBannerType.WAITING_FOR_INIT => BannerActionType.NONE,
        >= MetaBannerType.DEFAULT and <= MetaBannerType.MAINTENANCE_ERROR => BannerActionType.OPEN_META,
        _ => BannerActionType.OPEN_SUPPORT_FORM,
    };

    protected override void OnWake()
    {
        if (GetActionType() == BannerActionType.OPEN_META) m_openMetaButton?.Clicked.Add(LodestarAPI.ShowMetaMainScreen);
        if (GetActionType() == BannerActionType.OPEN_SUPPORT_FORM) m_openMetaButton?.Clicked.Add(ShowSupportForm);
    }

    private static void ShowSupportForm()
    {
        // Find allows for a missing service, in which case the tap only leaves a log entry.
        if (ServiceLocator.Find<IReportToSupportService>() is { } support)
            support.ShowReportForm(ReportToSupportSubject.INIT_ERROR);
        else LogService.LogError("Nobody takes reports to support", nameof(MetaBannerContent));
    }
}
