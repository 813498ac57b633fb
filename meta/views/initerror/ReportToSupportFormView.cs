/*
 * Takes the player's address and comment and sends them to support with a report. Init hands over
 * the sources and wires the buttons, so it has to come first; ShowReportForm then opens a blank
 * form. Send checks the address, locks the form and starts SendReport, which builds the report and
 * gives a command to the handler. Answers and exceptions alike end in Finish, which unlocks the
 * form.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;

/// <summary>The player writes to support; what happened lately goes along, without any secrets.</summary>
public sealed class ReportToSupportFormView : Component
{
    [Authored] private SceneObject m_formObj = null!;
    [Authored] private Button m_sendFormButton = null!;
    [Authored] private Button m_closeButton = null!;
    [Authored] private TextField m_emailInput = null!;
    [Authored] private TextField m_commentInput = null!;
    [Authored] private AVLocalisedRichText m_emailErrorText = null!;
    [Authored] private ReportToSupportResultNotice m_resultNotice = null!;

    private SupportFormSources? m_sources;
    private ReportToSupportSubject m_currentSubject;

    /// <summary>Called again for a newer error, also while the player is writing; his text stays.</summary>
    public void Init(SupportFormSources sources)
    {
        // Only the first call adds handlers; adding them again would send a report twice for one
        // press.
        var isFirst = m_sources == null;
        m_sources = sources;
        if (!isFirst) return;
        m_formObj.SetActive(false);
        m_emailInput.Changed += _ => m_emailErrorText.SetKey(null);
        m_sendFormButton.Clicked.Add(Send);
        m_closeButton.Clicked.Add(CloseReportForm);
    }

    public void ShowReportForm(ReportToSupportSubject subject)
    {
        m_currentSubject = subject;
        m_formObj.SetActive(true);
        m_emailInput.Text = "";
        m_commentInput.Text = "";
        m_emailErrorText.SetKey(null);
        SetupButtonsInteractable(true);
    }

    public void CloseReportForm() => m_formObj.SetActive(false);

    public void SetupButtonsInteractable(bool isInteractable)
    {
        foreach (Control control in new Control[] { m_commentInput, m_emailInput, m_closeButton, m_sendFormButton })
            control.Interactable = isInteractable;
    }

    private void Send()
    {
        if (!EmailValidator.IsValidEmail(m_emailInput.Text))
        {
            m_emailErrorText.SetKey(LocalesConstants.UI_SUPPORT_FORM_EMAIL_ERROR);
            return;
        }
        // Locked before the wait: a second press can't send again, and the texts, which are read
        // only after the report is built, can't be edited meanwhile.
        SetupButtonsInteractable(false);
        SendReport(m_sources!).Forget(this);
    }

    /// <summary>
    /// The sources come as an argument, so a newer Init doesn't change a report that is under way.
    /// </summary>
    private async Task SendReport(SupportFormSources sources)
    {
        try
        {
            var report = await SupportReport.Build(sources);
            var command = sources.commandFactory.CreateSupportReportCommand(m_emailInput.Text, m_currentSubject.ToString(),
                m_commentInput.Text, report);
            sources.commandHandler.HandleCommand(command, OnReportHandled);
        }
        catch (Exception e)
        {
            // Without this the form would stay locked after an exception.
            Finish(e.Message);
        }
    }

    /// <summary>
    /// Null stands for success, so a refusal without a message becomes an empty text and still
    /// counts as a failure.
    /// </summary>
    private void OnReportHandled(BaseMetaCommand answer) =>
        Finish(answer is not SupportReportCommand ? "Can`t cast command" : answer.restSuccess ? null : answer.errorMessage ?? "");

    private void Finish(string? error)
    {
        SetupButtonsInteractable(true);
        if (error == null)
        {
            LogService.LogMessage("Report registered", nameof(ReportToSupportFormView));
            m_resultNotice.SuccessLogInReportSend();
            CloseReportForm();
            return;
        }
        // The form stays open with its texts, so that the player can try again.
        LogService.LogError(error, nameof(ReportToSupportFormView));
        m_resultNotice.FailedLogInReportSend();
    }
}
