/*
 * Runs an HTTP server on the local machine for content tests and redirects the engine's global
 * state to it: game loop, main thread, data path and loggers. Requests are answered one after
 * another on a background thread, while the test's thread runs frames in Await until its task is
 * done. As a logger it collects warnings and errors in Problems. Dispose puts the data path and
 * synchronization context back, so each host must be disposed before the next test relies on them.
 */
using System.Net;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Logs;

namespace Quarry.Meta.Tests.Content;

/// <summary>A media host with a handful of files, and a data folder to keep them in.</summary>
public sealed class MediaHost : IDisposable, ILogger
{
    private readonly string m_dataPath = Application.DataPath;
    /// <summary>
    /// Kept because the constructor makes the test's thread the engine's main thread, and Dispose
    /// has to restore the context.
    /// </summary>
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;
    private readonly HttpListener m_listener = new();

    public MediaHost()
    {
        GameLoop.Reset();
        MainThread.Adopt();
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        Application.DataPath = Folder.FullName;
        LogService.RemoveAllLoggers();
        LogService.AddLogger(this, true);
        // Starts from the process id, so that test processes running side by side seldom try the
        // same port: id 45123 starts at 25123.
        for (var port = 20000 + Environment.ProcessId % 20000; ; port++)
        {
            try
            {
                Address = $"http://127.0.0.1:{port}/";
                // Removes the address of the last attempt, which would otherwise be tried again
                // along with the new one.
                m_listener.Prefixes.Clear();
                m_listener.Prefixes.Add(Address);
                m_listener.Start();
                break;
            }
            catch (HttpListenerException)
            {
                // Another program uses this port: tries the next one.
            }
        }
        // Waits for one request only; Answer asks for the next one each time.
        m_listener.BeginGetContext(Answer, null);
    }

    public DirectoryInfo Folder { get; } = Directory.CreateTempSubdirectory("quarry");

    public string Address { get; }

    /// <summary>The files that the host serves, by name.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>
    /// Names in order of arrival, with failed ones included. Answer adds to it from another thread.
    /// </summary>
    public List<string> Requests { get; } = [];

    public List<string> Problems { get; } = [];

    /// <summary>Runs frames until the task is done.</summary>
    /// <param name="frame">Seconds of a frame, for waits that would take too long.</param>
    public static T Await<T>(Task<T> task, float frame = 0.002f)
    {
        for (var end = DateTime.UtcNow.AddSeconds(60); !task.IsCompleted && DateTime.UtcNow < end;)
        {
            // Work that is handed back to the main thread goes on only while frames run, so
            // blocking on the task here could wait forever.
            GameLoop.RunFrame(frame);
            Thread.Sleep(1);
        }
        Assert.True(task.IsCompleted, "It never ended.");
        // Rethrows the task's own exception, not one wrapped in an AggregateException.
        return task.GetAwaiter().GetResult();
    }

    public void Log(string message) { }

    /// <summary>
    /// Keeps what follows the first line break. A message without one would throw here.
    /// </summary>
    public void LogWarning(string warning) => Problems.Add(warning.Split('\n', 2)[1]);

    public void LogErrors(string error) => Problems.Add(error.Split('\n', 2)[1]);

    public void Dispose()
    {
        // Stops the server first, so that no request is served from here on while the state is put
        // back and the folder deleted.
        m_listener.Close();
        LogService.RemoveAllLoggers();
        SynchronizationContext.SetSynchronizationContext(m_context);
        GameLoop.Reset();
        Application.DataPath = m_dataPath;
        Folder.Delete(recursive: true);
    }

    private void Answer(IAsyncResult result)
    {
        // Closing the listener also completes the pending wait, and this ends the chain.
        if (!m_listener.IsListening) return;
        var context = m_listener.EndGetContext(result);
        // Without the leading slash the path matches the keys of Files.
        var name = context.Request.Url!.AbsolutePath.TrimStart('/');
        lock (Requests) Requests.Add(name);
        if (Files.TryGetValue(name, out var file)) context.Response.OutputStream.Write(file);
        else context.Response.StatusCode = 404;
        context.Response.Close();
        m_listener.BeginGetContext(Answer, null);
    }
}
