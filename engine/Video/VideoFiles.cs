using System.Diagnostics;
using Quarry.Engine.Net;

namespace Quarry.Engine.Video;

/// <summary>Opens films from files and the web. What isn't in our format goes through ffmpeg first, if the machine has it.</summary>
internal static class VideoFiles
{
    public static async Task<VideoClip> Open(string url)
    {
        if (!url.StartsWith("http", StringComparison.OrdinalIgnoreCase)) return await Tasks.OnWorker(() => Read(url, url.Replace("file://", "")));
        var reply = await Http.Get(url, seconds: 0);
        if (!reply.IsSuccess) throw new IOException(reply.Error);
        var file = Path.GetTempFileName();
        try
        {
            return await Tasks.OnWorker(() =>
            {
                File.WriteAllBytes(file, reply.Body);
                return Read(url, file);
            });
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static VideoClip Read(string name, string file)
    {
        var data = File.ReadAllBytes(file);
        return data.AsSpan().StartsWith("RIFF"u8) ? new VideoClip(name, data) : new VideoClip(name, Convert(file));
    }

    private static byte[] Convert(string file)
    {
        var converted = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".avi");
        try
        {
            string[] arguments = ["-v", "error", "-nostdin", "-i", file, "-c:v", "mjpeg", "-q:v", "4", "-pix_fmt", "yuvj420p", "-c:a", "pcm_s16le", converted];
            using var process = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardError = true })!;
            var reason = process.StandardError.ReadToEnd();
            process.WaitForExit();
            return process.ExitCode == 0 ? File.ReadAllBytes(converted) : throw new InvalidDataException(reason.Trim());
        }
        catch (System.ComponentModel.Win32Exception)
        {
            throw new InvalidDataException("This kind of film can only be shown where ffmpeg is installed.");
        }
        finally
        {
            File.Delete(converted);
        }
    }
}
