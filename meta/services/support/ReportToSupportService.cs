using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services;

/// <summary>Opens the form with which players write to support.</summary>
public interface IReportToSupportService
{
    void Init();

    void ShowReportForm(ReportToSupportSubject subject);
}

public enum ReportToSupportSubject
{
    NONE,
    INIT_ERROR,
    SUPPORT,
}

public sealed class ReportToSupportService(SupportFormSources sources) : IReportToSupportService
{
    private ReportToSupportFormView? m_screenViewInstance;

    public void Init()
    {
        if (m_screenViewInstance != null)
        {
            LogError("Service already inited");
            return;
        }
        m_screenViewInstance = Scenes.Find<ReportToSupportFormView>();
        if (m_screenViewInstance == null) LogError("Cant find instance of ReportToSupportScreenView in scene");
        else m_screenViewInstance.Init(sources);
    }

    public void ShowReportForm(ReportToSupportSubject subject)
    {
        if (m_screenViewInstance.IsAlive()) m_screenViewInstance.ShowReportForm(subject);
        else LogError("Service not inited or viewInstance is null");
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(ReportToSupportService));
}
