/*
 * Shows the newest log lines on screen and sends the stored log on request. While the window is
 * closed, OnUpdate counts down the time that the gesture is held; otherwise it refreshes the text.
 * Opening copies the last lines from the shared MessageStorage and then subscribes to it; closing
 * unsubscribes and empties the window. New lines arrive on the thread that logged them and are
 * posted to the main thread, which is why the queue and the flags have no lock.
 */
using System.Numerics;
using AV.Q4.Logs.LogWriters;
using AV.Q4.Logs.Net;
using AV.Q4.Client;
using Keel.UI;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Logs;

/// <summary>For support: four fingers, or F12, held for three seconds show the last lines of the log.</summary>
public sealed class LogsWindow : TweenedWindow, IBackButtonHandler
{
    private const float WAIT_SECONDS = 3;
    private const int TOUCH_COUNT = 4;
    private const int MAX_MESSAGES_COUNT = 100;

    private static readonly ILog m_log = new Log<LogsWindow>();

    /// <summary>
    /// Append looks up each type here without a fallback, so a new MessageType needs an entry or
    /// its lines throw.
    /// </summary>
    private static readonly Dictionary<MessageType, string> m_colors = new()
    {
        [MessageType.DEBUG] = "<color=#5ECD5E>",
        [MessageType.INFO] = "<color=#82D7CA>",
        [MessageType.WARN] = "<color=#D6DE59>",
        [MessageType.ERROR] = "<color=#FF3636>",
        [MessageType.FATAL] = "<color=#FF3636>",
    };

    [Authored] private Button m_closeButton = null!;
    [Authored] private Button m_sendCurrentSessionButton = null!;
    [Authored] private Label m_logMessages = null!;
    [Authored] private ScrollView? m_verticalScrollbar;
    [Authored(Meaning = "Measures the game, which is wasted while nobody reads it")] private SceneObject? m_stats;

    private readonly Queue<string> m_lines = [];
    /// <summary>
    /// Seconds left to hold; a negative value means that no countdown is running.
    /// </summary>
    private float m_timer = -1;
    private bool m_isOutdated;
    private bool m_isAtEnd;

    [Dependency] private StorageLogWriter logStorage { get; set; } = null!;

    [Dependency] private ILogSender logSender { get; set; } = null!;

    public void BackButtonPressed() => CloseAsync().Forget(this);

    protected override void OnOpening()
    {
        // An Append posted just before the last closing may have run after OnClosed emptied the
        // queue.
        m_lines.Clear();
        foreach (var message in logStorage.messageStorage.GetLastMessages(MAX_MESSAGES_COUNT)) Append(message);
        m_isAtEnd = true;
        m_stats?.SetActive(true);
        logStorage.messageStorage.MessageAdded += OnMessageAdded;
    }

    protected override void OnClosed()
    {
        logStorage.messageStorage.MessageAdded -= OnMessageAdded;
        m_timer = -1;
        m_stats?.SetActive(false);
        m_lines.Clear();
        m_logMessages.Text = "";
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_verticalScrollbar);
        m_closeButton.Clicked.Add(BackButtonPressed);
        m_sendCurrentSessionButton.Clicked.Add(SendCurrentSession);
    }

    protected override void OnDestroy()
    {
        m_sendCurrentSessionButton.Clicked.Remove(SendCurrentSession);
        // Removing a handler that OnClosed has already removed does nothing, so this also covers a
        // window destroyed while open.
        logStorage.messageStorage.MessageAdded -= OnMessageAdded;
    }

    protected override void OnUpdate()
    {
        if (state != WindowState.Closed) FollowLog();
        if (state != WindowState.Closed || (Input.Touches.Count != TOUCH_COUNT && !Input.IsHeld(Key.F12))) return;
        if (m_timer < 0) m_timer = WAIT_SECONDS;
        // Unscaled time doesn't depend on the game's speed. With held frames of 0.5 s the first
        // leaves 2.5, the sixth 0 and the seventh -0.5, which opens the window.
        m_timer -= Time.UnscaledDelta;
        if (m_timer < 0) OpenAsync().Forget(this);
    }

    // Lines come from every thread.
    private void OnMessageAdded(Message message) => MainThread.Post(() => Append(message));

    private void Append(Message message)
    {
        // The label would read "<" in a log line as the start of a mark, and format all later lines by it.
        m_lines.Enqueue(m_colors[message.messageType] + message.text.Replace('<', '‹') + "\n");
        if (m_lines.Count > MAX_MESSAGES_COUNT) m_lines.Dequeue();
        m_isOutdated = true;
    }

    /// <summary>Updates the text at most once a frame. It follows new lines only while the player hasn't scrolled up.</summary>
    private void FollowLog()
    {
        if (m_isAtEnd) m_verticalScrollbar?.NormalizedPosition = Vector2.Zero;
        if (!m_isOutdated) return;
        m_isOutdated = false;
        // Measured before the new text goes in, since that may change the room. Less than 1 from
        // the end still counts as the end: room 500 and offset 499.5 leave 0.5. Without a scroll
        // view the answer is true.
        m_isAtEnd = m_verticalScrollbar is not { } list || list.Room.Y - list.Offset.Y < 1;
        m_logMessages.Text = string.Concat(m_lines);
    }

    private void SendCurrentSession() => Send().Forget(this);

    private async Task Send()
    {
        // Disabled until the finally block, so a second press can't start another send meanwhile.
        m_sendCurrentSessionButton.Interactable = false;
        try
        {
            // The token is none of the window's, so closing it doesn't cancel the sending.
            await logSender.SendAsync(logStorage.messageStorage, CancellationToken.None);
            // This line appears below the others, so that whoever pressed the button sees that it worked.
            m_log.Info("The report was sent");
        }
        catch (Exception e)
        {
            m_log.Error("Can't send log: " + e);
        }
        finally
        {
            m_sendCurrentSessionButton.Interactable = true;
        }
    }
}
