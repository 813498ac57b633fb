using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quarry.Online.Tests;

/// <summary>
/// A folder that can run out of room. Only root may give it a disk of its own; for others, no file can grow any more instead.
/// </summary>
internal sealed class SmallDisk : IDisposable
{
    /// <summary>What the system sends for each write beyond the limit. Nobody hearing it, the process would end.</summary>
    private const PosixSignal FileTooLarge = (PosixSignal)25;

    private readonly string m_folder;
    private readonly PosixSignalRegistration m_signal = PosixSignalRegistration.Create(FileTooLarge, s => s.Cancel = true);

    public SmallDisk(string folder)
    {
        m_folder = folder;
        IsReal = Environment.UserName == "root" && Run("mount", "-t", "tmpfs", "-o", "size=8m", "tmpfs", folder);
    }

    /// <summary>Whether what is there can still be written over.</summary>
    public bool IsReal { get; }

    private string Filling => Path.Combine(m_folder, "filling");

    public void Fill()
    {
        if (!IsReal)
        {
            LimitFiles("1");
            return;
        }
        using var file = new FileStream(Filling, FileMode.Append, FileAccess.Write, FileShare.None, bufferSize: 0);
        try
        {
            while (true) file.Write(new byte[4096]);
        }
        catch (IOException)
        {
        }
    }

    public void MakeRoom()
    {
        if (IsReal) File.Delete(Filling);
        else LimitFiles("unlimited");
    }

    public void Dispose()
    {
        MakeRoom();
        if (IsReal) Run("umount", "--lazy", m_folder);
        m_signal.Dispose();
    }

    private static void LimitFiles(string bytes) => Assert.True(Run("prlimit", "--pid", $"{Environment.ProcessId}", $"--fsize={bytes}:"));

    private static bool Run(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
