namespace Quarry.Services.Hub;

/// <summary>Letters that leave the servers, as files in a folder: mails to players and reports to the support.</summary>
/// <param name="onMail">Hears of each mail to a player, on any thread.</param>
public sealed class Outbox(string folder, Action<string, string>? onMail = null)
{
    public void Send(string address, string subject, string text)
    {
        Directory.CreateDirectory(folder);
        // Nothing that comes from outside belongs into a path.
        File.WriteAllText(Path.Combine(folder, $"{DateTime.UtcNow:yyyy-MM-dd-HH-mm-ss-fff}-{Guid.NewGuid():N}.txt"), $"{Head(address)}\nSubject: {subject}\n\n{text}\n");
        Console.WriteLine($"Mail to {address}: {subject}");
    }

    public void SendToPlayer(string address, string subject, string text)
    {
        Send(address, subject, text);
        onMail?.Invoke(subject, text);
    }

    /// <summary>Deletes what was sent to an address.</summary>
    public void Forget(string address)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.GetFiles(folder).Where(f => File.ReadLines(f).FirstOrDefault() == Head(address))) File.Delete(file);
    }

    private static string Head(string address) => $"To: {address}";
}
