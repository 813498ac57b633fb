using System.Collections.Concurrent;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>
/// Shows the player's mail over the hub. The servers run on the player's own machine and can't reach any real mailbox, so
/// this is where it arrives.
/// </summary>
public sealed class MailNotice : Component
{
    private static readonly ConcurrentQueue<(string Subject, string Text)> s_arrived = new();

    [Authored(Meaning = "The mail; a tap puts it away")] private Button m_mail = null!;
    [Authored] private Label m_subject = null!;
    [Authored] private Label m_text = null!;

    /// <summary>From any thread.</summary>
    public static void Receive(string subject, string text) => s_arrived.Enqueue((subject, text));

    protected override void OnWake()
    {
        m_mail.Clicked.Add(PutAway);
        var profile = ServiceLocator.Get<ProfileViewModel>();
        // Once the mailed code has been used, or nobody waits for it any more, the notice goes.
        Hold(profile.emailConfirmed.Where(isConfirmed => isConfirmed).Subscribe(_ => PutAway()));
        Hold(profile.onUpdatePasswordWithRefreshCodeByEmailSuccess.Subscribe(_ => PutAway()));
        Hold(profile.clearEmailForPasswordChange.Subscribe(_ => PutAway()));
    }

    protected override void OnUpdate()
    {
        if (!s_arrived.TryDequeue(out var mail)) return;
        (m_subject.Text, m_text.Text) = mail;
        m_mail.Object.SetActive(true);
    }

    private void PutAway() => m_mail.Object.SetActive(false);
}
