/*
 * Lets the player write to support from the profile and turns the form into one command. OnEnable
 * refills the form; the button runs Send, which checks the address, locks the form and starts
 * SendReport. That method builds the report, hands the command over and gets the answer in a
 * callback. Success and failure both end in Finish, which unlocks the form, goes back one window
 * and queues a notice.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>A letter to support, with what happened lately but without any secrets.</summary>
public sealed class UserFormView : Component
{
    [Authored] private Button m_sendButton = null!;
    [Authored] private TextField m_emailInput = null!;
    [Authored] private TextField m_commentInput = null!;
    [Authored] private AVLocalisedRichText m_emailErrorText = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();

    protected override void OnWake()
    {
        // Editing the address takes the error away, as it spoke of the text before the edit.
        m_emailInput.Changed += _ => m_emailErrorText.SetKey(null);
        m_sendButton.Clicked.Add(Send);
    }

    protected override void OnEnable()
    {
        m_emailInput.Text = m_profile.email.CurrentValue ?? "";
        m_commentInput.Text = "";
        m_emailErrorText.SetKey(null);
        SetInteractable(true);
    }

    private void SetInteractable(bool isInteractable) =>
        m_sendButton.Interactable = m_emailInput.Interactable = m_commentInput.Interactable = isInteractable;

    private void Send()
    {
        // Spaces go before the check, so "a b" is checked and sent as "ab", and the field shows
        // the same.
        m_emailInput.Text = m_emailInput.Text.Replace(" ", "");
        if (!EmailValidator.IsValidEmail(m_emailInput.Text))
        {
            m_emailErrorText.SetKey(LocalesConstants.UI_SUPPORT_FORM_EMAIL_ERROR);
            return;
        }
        // Locked before the first await, so a second click can't start another report while this
        // one is being built.
        SetInteractable(false);
        SendReport().Forget(this);
    }

    private async Task SendReport()
    {
        var (factory, commands) = (ServiceLocator.Get<ICommandFactory>(), ServiceLocator.Get<IMainCommandHandler>());
        try
        {
            var report = await SupportReport.Build(new SupportFormSources(
                m_profile.m_hostPlayerId.Value, m_profile.m_metaVersion.Value, ServiceLocator.Get<ILogStorage>(),
                    commands, factory, ServiceLocator.Get<IModelSetupDataHelper>()));
            // The fields are read after the await, which works because they stay locked until
            // Finish. A null answer, one of another type or one whose restSuccess isn't true
            // counts as a failure.
            commands.HandleCommand(
                factory.CreateSupportReportCommand(m_emailInput.Text, nameof(ReportToSupportSubject.SUPPORT), m_commentInput.Text, report),
                answer => Finish(answer is SupportReportCommand { restSuccess: true }));
        }
        catch (Exception e)
        {
            LogService.LogError(e.Message, nameof(UserFormView));
            Finish(false);
        }
    }

    private void Finish(bool isSent)
    {
        SetInteractable(true);
        ServiceLocator.Get<IUIService>().OpenPreviousWindow();
        ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(isSent ? NoticeType.SUCCESS_REPORT_SEND : NoticeType.SOMETHING_GONE_WRONG);
    }
}
