/*
 * Plays an endless round of opening, restacking and closing windows, and writes each step as a
 * timed note. OnStart launches Run, which waits between the steps so that each can be seen, lets
 * Work report to a progress window, and finally has ProbeRounds store the round. Note shows the
 * lines, moving components between m_shownNotes and the pool m_oldNotes, so that old lines are
 * used again.
 */
using AV.Q4.Client;
using AV.Q4.Shared;
using Keel.UI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace KeelDI.Diagnostics;

public sealed class ProbeNotice : TweenedWindow;

public sealed class ProbeQuestion : TweenedWindow;

/// <summary>One line of the notes. The code that clones it also injects its clock.</summary>
public sealed class ProbeNote : Component
{
    [Authored] private Label m_text = null!;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    /// <summary>
    /// Needs the injected clock, so a note has to come from the instantiator before it can speak.
    /// </summary>
    public void Say(string text) => m_text.Text = $"{timeProvider.utcTime:HH:mm:ss} {text}";
}

/// <summary>Counts how often this scene was opened, also across starts of the program.</summary>
public sealed class ProbeRounds : Component
{
    private const string Key = "probe_rounds";

    [Authored] private Label m_text = null!;

    [Dependency] private IPrefSerializer preferences { get; set; } = null!;

    /// <summary>
    /// Run calls this at the end of each pass, so the number shown is that of completed passes, not
    /// of scene loads.
    /// </summary>
    public void Add()
    {
        // Nothing stored yet gives an empty list. The new time is added before rounds[0] is read,
        // so there is a first entry even then.
        var rounds = preferences.LoadFromPref<List<DateTime>>(Key) ?? [];
        rounds.Add(DateTime.UtcNow);
        preferences.SaveToPref(rounds, Key);
        m_text.Text = $"{rounds.Count} rounds since {rounds[0]:d MMM}";
    }
}

/// <summary>Opens two windows, changes which lies above, and closes them in different ways, again and again, and notes what happens.</summary>
public sealed class WindowsProbe : KeelBehaviour
{
    private const int MostNotes = 8;

    [Authored(Meaning = "Below which the notes stand")] private Transform m_notes = null!;
    [Authored(Meaning = "Cloned for each line")] private ProbeNote m_note = null!;
    [Authored] private RectTransformProgressBar m_progress = null!;
    [Authored] private ProbeRounds m_rounds = null!;

    private readonly ComponentPool<ProbeNote> m_oldNotes = new();
    private readonly Queue<ProbeNote> m_shownNotes = [];

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    [Dependency] private IPrefabInstantiator instantiator { get; set; } = null!;

    protected override void OnStart() => Run().Forget(this);

    private async Task Run()
    {
        // Checked once per pass; the waits within a pass are given this component as well.
        while (this.IsAlive())
        {
            m_progress.value = 0;
            var notice = (await windowManager.OpenWindowAsync<ProbeNotice>())!;
            var question = (await windowManager.OpenWindowAsync<ProbeQuestion>())!;
            Note($"{NameOf(windowManager.GetTopMostOpenedWindow())} was opened last");
            m_progress.value = 30;
            await Wait.Seconds(1, this);

            windowManager.PlaceWindowAbove(notice, question);
            Note($"{NameOf(notice)} lies above {NameOf(question)}");
            m_progress.value = 60;
            notice.WhenClosing(() => Note($"{NameOf(notice)} is closing"));
            // Closes after one second while Run waits two, so the notice has time to go before the
            // question's turn.
            notice.CloseAfter(1);
            await Wait.Seconds(2, this);

            windowManager.PlaceWindowAbove(question, notice);
            // The handler asks when it runs, not now, so its text depends on which windows are
            // open at that moment.
            question.CloseWithHandler(() => Note(windowManager.AnyFullscreenWindowOpened() ? "Something is still open" : "Both are closed"));
            await Wait.Seconds(1, this);
            await windowManager.CloseWindowAsync<ProbeQuestion>();
            await Work();
            m_progress.value = 100;
            m_rounds.Add();
        }
    }

    /// <summary>Shows the progress of some work in whichever window can do that.</summary>
    private async Task Work()
    {
        // Searches by ability instead of by class. What is found must also be an IWindow, or the
        // cast in the next step throws.
        var bar = windowManager.FindWindow<IProgress<float>>()!;
        await ((IWindow)bar).OpenAsync();
        for (var part = 0; part <= 4; part++)
        {
            // Dividing by 4f keeps the fractions: the reports are 0, 0.25, 0.5, 0.75 and 1.
            bar.Report(part / 4f);
            await Wait.RealSeconds(0.4f);
        }
        await ((IWindow)bar).CloseAsync();
        Note("Some work is done");
    }

    /// <summary>
    /// Gives "Nothing" for null and also for a window that isn't a component.
    /// </summary>
    private static string NameOf(IWindow? window) => (window as Component)?.Object.Name ?? "Nothing";

    private void Note(string text)
    {
        // The ninth line first gives the oldest back, which the next step can take from the pool
        // at once, so about eight clones are enough.
        if (m_shownNotes.Count == MostNotes) m_oldNotes.ReleaseObject(m_shownNotes.Dequeue());
        var note = m_oldNotes.hasAnyObjectsInPool ? m_oldNotes.GetObject()! : instantiator.Instantiate(m_note, m_notes);
        note.Object.SetActive(true);
        // A reused note may still stand at its old place, so it is moved to the end: with eight
        // children that is index 7.
        note.Transform.SiblingIndex = m_notes.Children.Count - 1;
        note.Say(text);
        m_shownNotes.Enqueue(note);
    }
}
