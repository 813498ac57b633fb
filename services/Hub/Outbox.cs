using System.Text;

namespace Quarry.Services.Hub;

/// <summary>Mails to players, as files in a folder.</summary>
/// <param name="onMail">Hears of each mail, on any thread.</param>
public sealed class Outbox(string folder, Action<string, string>? onMail = null)
{
    private readonly BoundedFolder m_mails = new(folder);

    public void Send(string address, string subject, string text)
    {
        m_mails.Add(".txt", Encoding.UTF8.GetBytes($"{Head(address)}\nSubject: {subject}\n\n{text}\n"));
        Console.WriteLine($"Mail to {address}: {subject}");
        onMail?.Invoke(subject, text);
    }

    /// <summary>For a mail that lies in the mailbox already. The player may have put away the notice that showed it.</summary>
    public void ShowAgain(string subject, string text) => onMail?.Invoke(subject, text);

    /// <summary>Deletes what was sent to an address.</summary>
    public void Forget(string address)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.GetFiles(folder).Where(f => File.ReadLines(f).FirstOrDefault() == Head(address))) File.Delete(file);
    }

    private static string Head(string address) => $"To: {address}";
}
