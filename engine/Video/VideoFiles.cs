/*
 * Turns an address into a VideoClip on a worker. A web film is first downloaded to a temporary
 * file, since ffmpeg is given a file to read; a local one is read where it lies. Read looks at the
 * first bytes and either takes the file as it is or has Convert make an AVI with JPEG pictures and
 * 16-bit sound, the form that AviReader understands.
 */
using System.Diagnostics;
using Quarry.Engine.Net;

namespace Quarry.Engine.Video;

/// <summary>Opens films from files and the web. What isn't in our format goes through ffmpeg first, if the machine has it.</summary>
internal static class VideoFiles
{
    private static readonly TimeSpan s_longestConversion = TimeSpan.FromMinutes(1);

    // Films come from advertisers, so ffmpeg may only read real films: no playlists that name other files of the player,
    // and nothing that unpacks to fill the disk.
    private static readonly string[] s_readLimits =
        ["-format_whitelist", "mov,mp4,m4a,3gp,3g2,mj2,matroska,webm,avi", "-protocol_whitelist", "file",
            "-max_pixels", $"{VideoClip.LargestSide * VideoClip.LargestSide}", "-t", "120"];
    private static readonly string[] s_writeLimits = ["-fs", "200M"];

    /// <param name="token">Cancelled when the film is no longer needed.</param>
    public static async Task<VideoClip> Open(string url, CancellationToken token = default)
    {
        if (!url.StartsWith("http", StringComparison.OrdinalIgnoreCase)) return await Tasks.OnWorker(() => Read(url,
            url.Replace("file://", ""), token));
        var reply = await Http.Get(url, seconds: 0, token: token);
        if (!reply.IsSuccess) throw new IOException(reply.Error);
        var file = Path.GetTempFileName();
        try
        {
            return await Tasks.OnWorker(() =>
            {
                File.WriteAllBytes(file, reply.Body);
                return Read(url, file, token);
            });
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static VideoClip Read(string name, string file, CancellationToken token) =>
        new(name, IsOurFormat(file) ? File.ReadAllBytes(file) : Convert(file, token));

    /// <summary>
    /// Only the first four bytes count. A shorter file goes to ffmpeg, while a RIFF file that isn't
    /// AVI skips it and is refused by AviReader.
    /// </summary>
    private static bool IsOurFormat(string file)
    {
        using var stream = File.OpenRead(file);
        var start = new byte[4];
        return stream.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) == start.Length && start.AsSpan().SequenceEqual("RIFF"u8);
    }

    private static byte[] Convert(string file, CancellationToken token)
    {
        // This only makes up a name. The file must not exist yet, because ffmpeg, unable to ask,
        // would refuse to overwrite it.
        var converted = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".avi");
        // Fires when the caller cancels or when the minute is over, whichever comes first.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
        limit.CancelAfter(s_longestConversion);
        try
        {
            string[] arguments =
                ["-v", "error", "-nostdin", .. s_readLimits, "-i", file, "-c:v", "mjpeg", "-q:v", "4", "-pix_fmt",
                    "yuvj420p", "-c:a", "pcm_s16le", .. s_writeLimits, converted];
            using var process = Process.Start(new ProcessStartInfo("ffmpeg", arguments) { RedirectStandardError = true })!;
            // Killing the process also closes its error stream, which ends the blocking read
            // below.
            using var end = limit.Token.Register(process.Kill);
            // Read before waiting: if the pipe filled up, ffmpeg would stop at it and never exit.
            var reason = process.StandardError.ReadToEnd();
            process.WaitForExit();
            // The caller's token is checked first, because it sets off the limit, too; otherwise a
            // cancelled film would be reported as too slow.
            token.ThrowIfCancellationRequested();
            if (limit.IsCancellationRequested) throw new InvalidDataException("The film takes too long to convert.");
            // What ffmpeg wrote as its error becomes the message that VideoPlayer hands to Failed.
            return process.ExitCode == 0 ? File.ReadAllBytes(converted) : throw new InvalidDataException(reason.Trim());
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // Process.Start throws this when it can't start the program, as when it isn't found.
            throw new InvalidDataException("This kind of film can only be shown where ffmpeg is installed.");
        }
        finally
        {
            // Runs after a failure, too, when there may be half a file or none; Delete accepts a
            // missing file.
            File.Delete(converted);
        }
    }
}
