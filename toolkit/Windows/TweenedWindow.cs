using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Keel.UI;

/// <summary>
/// The base of every window. Opening plays its animations forwards, closing backwards, in real time, so that windows move
/// while the game stands still.
/// </summary>
public class TweenedWindow : KeelBehaviour, IWindow
{
    private const double LONGEST_DOUBLE_CLICK = 0.5;

    [Authored] private bool m_fullscreen = true;

    [Authored(Meaning = "The object is switched off while the window is closed")]
    private bool m_disabledWhenClosed;

    [Authored(Meaning = "Those of its own object when none are named")]
    private TweenAnimation[] m_openCloseAnimations = [];

    [Authored] private AuthoredEvents m_onOpening = new();

    private bool m_isPrepared;
    private double m_openingAt;

    public event Action? WindowOpening;
    public event Action? WindowOpened;
    public event Action? WindowClosing;
    public event Action? WindowClosed;

    public WindowState state
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnStateChanged();
            // Reads the state once more, since a listener may have changed it.
            if (m_disabledWhenClosed) Object.SetActive(field != WindowState.Closed);
            LetInputThrough();
            if (value == WindowState.Closing) Focus.Leave(Object);
            if (value == WindowState.Closed && field == value) OnClosed();
            if (value != WindowState.Opening || field is WindowState.Closing or WindowState.Closed) return;
            m_openingAt = Time.RealNow;
            Focus.Enter(Object);
            OnOpening();
            m_onOpening.Invoke();
        }
    } = WindowState.Closed;

    public bool fullscreen => m_fullscreen;

    /// <summary>The animation that ends last: when it is over, the window is open or closed.</summary>
    private TweenAnimation? latest => m_openCloseAnimations.MaxBy(a => a.Delay + a.Duration);

    public virtual Task OpenAsync()
    {
        if (state is WindowState.Closing or WindowState.Closed)
        {
            state = WindowState.Opening;
            Play(OnOpeningFinished, a => a.PlayForwards());
        }
        return Reach(WindowState.Opened, WindowState.Opening);
    }

    public virtual Task CloseAsync()
    {
        if (state is WindowState.Opening or WindowState.Opened)
        {
            state = WindowState.Closing;
            Play(OnClosingFinished, a => a.PlayBackwards());
        }
        return Reach(WindowState.Closed, WindowState.Closing);
    }

    public virtual void OpenNow()
    {
        if (state == WindowState.Opened)
        {
            EngineLog.Warning($"[UI] Window {Object.Name} already opened");
            return;
        }
        state = WindowState.Opening;
        state = WindowState.Opened;
        Prepare();
        foreach (var animation in m_openCloseAnimations) animation.Complete();
    }

    public virtual void CloseNow()
    {
        if (state == WindowState.Closed)
        {
            EngineLog.Warning($"[UI] Window {Object.Name} already closed");
            return;
        }
        Prepare();
        state = WindowState.Closing;
        foreach (var animation in m_openCloseAnimations) animation.Rewind();
        state = WindowState.Closed;
    }

    /// <summary>For a press beside the window. The second press of the double click that opened it doesn't close it again.</summary>
    protected void CloseFromOutside()
    {
        if (Time.RealNow - m_openingAt >= LONGEST_DOUBLE_CLICK) CloseNow();
    }

    protected override void OnCreated() => Prepare();

    protected override void OnStart()
    {
        if (m_disabledWhenClosed && state == WindowState.Closed) Object.SetActive(false);
    }

    /// <summary>
    /// Called once at each opening, with or without animations. Everything on the window is awake by then, but not drawn
    /// yet.
    /// </summary>
    protected virtual void OnOpening() { }

    /// <summary>Called once at each closing, with or without animations.</summary>
    protected virtual void OnClosed() { }

    protected virtual void OnStateChanged() => (state switch
    {
        WindowState.Opening => WindowOpening,
        WindowState.Opened => WindowOpened,
        WindowState.Closing => WindowClosing,
        _ => WindowClosed,
    })?.Invoke();

    /// <summary>
    /// Ends when the window is open or closed. Throws if it was turned round on the way, or the caller would wait for a
    /// later opening.
    /// </summary>
    private async Task Reach(WindowState goal, WindowState way)
    {
        await Wait.Until(() => state != way, this);
        if (state != goal) throw new OperationCanceledException();
    }

    /// <summary>Called by the first use of the window, since a window whose object is switched off is opened before it wakes.</summary>
    private void Prepare()
    {
        if (m_isPrepared) return;
        m_isPrepared = true;
        if (m_openCloseAnimations.Length == 0) m_openCloseAnimations = [.. Object.Components.OfType<TweenAnimation>()];
        foreach (var animation in m_openCloseAnimations)
        {
            animation.IndependentUpdate = true;
            if (state == WindowState.Closed) animation.Rewind();
        }
        LetInputThrough();
    }

    /// <summary>
    /// A closed window whose object stays active is invisible and must not take touches from what lies below it. While it fades away,
    /// a key is meant for what comes next, but a touch may be the second one of a double click.
    /// </summary>
    private void LetInputThrough()
    {
        if (GetComponent<UiGroup>() is not { } group) return;
        group.TakesHits = state != WindowState.Closed;
        group.TakesKeys = this.IsOpened();
    }

    private void Play(Action whenFinished, Action<TweenAnimation> play)
    {
        Prepare();
        if (latest is not { } last)
        {
            whenFinished();
            return;
        }
        StopListening(last);
        last.Completed.Add(whenFinished);
        foreach (var animation in m_openCloseAnimations) play(animation);
    }

    private void StopListening(TweenAnimation last)
    {
        last.Completed.Remove(OnOpeningFinished);
        last.Completed.Remove(OnClosingFinished);
    }

    private void OnOpeningFinished()
    {
        if (latest is { } last) StopListening(last);
        if (state == WindowState.Opening) state = WindowState.Opened;
    }

    private void OnClosingFinished()
    {
        if (latest is { } last) StopListening(last);
        if (state == WindowState.Closing) state = WindowState.Closed;
    }
}

/// <summary>A window that shows a fader behind itself for as long as it isn't closed.</summary>
public class TweenedWindowWithFader : TweenedWindow
{
    [Authored] private SceneObject? m_fader;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_fader?.SetActive(state != WindowState.Closed);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        if (state is WindowState.Opening or WindowState.Closed) m_fader?.SetActive(state == WindowState.Opening);
    }
}
