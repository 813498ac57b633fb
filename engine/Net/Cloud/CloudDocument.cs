using System.Net;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Files;

namespace Quarry.Engine.Net.Cloud;

/// <summary>
/// One document. A write is on disk before the call returns and is sent in the background, newest first and never an
/// older one after it, until the service has it: also after a lost connection, also in the next run of the program, unless the
/// service has something newer by then.
/// </summary>
public sealed class CloudDocument
{
    private static readonly TimeSpan s_longestPause = TimeSpan.FromSeconds(10);

    private readonly string m_url;
    private readonly CloudUser m_user;
    private readonly string m_file;
    private readonly Lock m_lock = new();
    private readonly List<(long Revision, TaskCompletionSource Done)> m_waiting = [];

    private long m_revision;
    private string? m_unsent;

    /// <summary>What an earlier run couldn't deliver, until the service tells whether it is still the newest.</summary>
    private (long Revision, string Text)? m_left;
    private bool m_sending;

    internal CloudDocument(string url, CloudUser user, string file)
    {
        m_url = url;
        m_user = user;
        m_file = file;
        m_left = ReadLeft();
    }

    /// <summary>Null when the document certainly doesn't exist.</summary>
    /// <exception cref="CloudLostException">The document certainly existed, and is gone.</exception>
    /// <exception cref="CloudException">Nobody can tell what the document holds.</exception>
    public async Task<Dictionary<string, string>?> Read()
    {
        lock (m_lock)
        {
            if (m_unsent != null)
            {
                StartSending();
                return Parse(m_unsent);
            }
        }
        var answer = await Http.Get(m_url, headers: m_user.Headers);
        if (answer.Status == (int)HttpStatusCode.Gone) throw new CloudLostException(m_left is var (_, left) ? Parse(left) : []);
        if (!answer.IsSuccess) throw new CloudException($"The document can't be read: {answer.Error}");
        try
        {
            var reply = JObject.Parse(answer.Text);
            var revision = (bool)reply["exists"]! ? (long)reply["revision"]! : 0;
            return TakeLeft(revision) ?? reply["fields"]?.ToObject<Dictionary<string, string>>();
        }
        catch (Exception e)
        {
            throw new CloudException($"The document can't be read: {e.Message}");
        }
    }

    /// <summary>Ends when the service has this content or newer; fails when it refuses it.</summary>
    public Task Write(IReadOnlyDictionary<string, string> fields)
    {
        var text = FieldsText.Write(fields);
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (m_lock)
        {
            m_revision++;
            m_unsent = text;
            m_left = null;
            Keep();
            m_waiting.Add((m_revision, done));
            StartSending();
        }
        return done.Task;
    }

    /// <summary>
    /// What an earlier run left, if the service has nothing newer. It may be old: where the file can't be deleted, every start
    /// finds it again.
    /// </summary>
    private Dictionary<string, string>? TakeLeft(long newest)
    {
        lock (m_lock)
        {
            var left = m_left;
            m_left = null;
            m_revision = Math.Max(m_revision, newest);
            if (left is not var (revision, text) || revision < newest) return null;
            m_revision = revision;
            m_unsent = text;
            StartSending();
            return Parse(text);
        }
    }

    private void StartSending()
    {
        if (m_sending) return;
        m_sending = true;
        var start = BackgroundWork.Begin();
        _ = Task.Run(() => Send(start));
    }

    /// <param name="start">Counts as background work until the first request does so itself.</param>
    private async Task Send(IDisposable start)
    {
        try
        {
            await SendAll(start);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            // Ends this write. Otherwise it would count as still running, and no later one would ever be sent.
            lock (m_lock) End(m_revision, new CloudException($"The document can't be sent: {e.Message}"));
        }
        finally
        {
            start.Dispose();
        }
    }

    private async Task SendAll(IDisposable start)
    {
        var pause = TimeSpan.FromSeconds(0.25);
        while (Next() is var (revision, text))
        {
            var request = Http.Send(HttpMethod.Put, $"{m_url}/{revision}", Encoding.UTF8.GetBytes(text), 10, m_user.Headers);
            start.Dispose();
            var reply = await request;
            if (reply.IsSuccess)
            {
                End(revision, null);
                pause = TimeSpan.FromSeconds(0.25);
            }
            else if (reply.Status == (int)HttpStatusCode.Conflict)
            {
                Overtake((long)JObject.Parse(reply.Text)["revision"]!);
            }
            else if (reply.Outcome == HttpOutcome.ProtocolError && reply.Status < 500)
            {
                // Asking again won't help. The content stays on disk and goes up with the next write or start.
                End(revision, new CloudException($"The document was refused: {reply.Error}"));
            }
            else
            {
                await Task.Delay(pause);
                pause = pause * 2 < s_longestPause ? pause * 2 : s_longestPause;
            }
        }
    }

    private (long Revision, string Text)? Next()
    {
        lock (m_lock)
        {
            if (m_sending && m_unsent != null) return (m_revision, m_unsent);
            m_sending = false;
            return null;
        }
    }

    private void End(long revision, CloudException? refusal)
    {
        lock (m_lock)
        {
            if (m_revision == revision)
            {
                if (refusal != null)
                {
                    m_sending = false;
                }
                else
                {
                    m_unsent = null;
                    FileReader.TryDelete(m_file);
                }
            }
            foreach (var (_, done) in m_waiting.Where(w => w.Revision <= revision))
            {
                if (refusal == null) done.SetResult();
                else done.SetException(refusal);
            }
            m_waiting.RemoveAll(w => w.Revision <= revision);
        }
    }

    /// <summary>
    /// The service has a higher revision than this machine knew of. This content is newer all the same, so it gets the
    /// next number.
    /// </summary>
    private void Overtake(long revision)
    {
        lock (m_lock)
        {
            if (m_revision > revision) return;
            for (var i = 0; i < m_waiting.Count; i++) m_waiting[i] = (m_waiting[i].Revision + revision, m_waiting[i].Done);
            m_revision += revision;
            Keep();
        }
    }

    private void Keep()
    {
        // Goes on if the disk is full, since the content can still reach the service. It also doesn't wait for the disk:
        // if a power cut takes this copy, the service most likely has the content.
        AtomicFile.TryWrite(m_file, $"{m_revision}\n{m_unsent}", isLasting: false);
    }

    private (long Revision, string Text)? ReadLeft()
    {
        var parts = FileReader.ReadText(m_file)?.Split('\n', 2);
        if (parts?.Length != 2 || !long.TryParse(parts[0], out var revision)) return null;
        try
        {
            Parse(parts[1]);
            return (revision, parts[1]);
        }
        catch (JsonException e)
        {
            // The file was damaged by a crash of the machine. The service's document is used instead, which is hardly older.
            EngineLog.Exception(e);
            return null;
        }
    }

    private static Dictionary<string, string> Parse(string text) => JObject.Parse(text).ToObject<Dictionary<string, string>>()!;
}
