/*
 * Says the next of its lines each time the base trigger reports that the player has entered,
 * unless the last one is still cooling down. The line is chosen at once, textIndex moves on, and
 * the bubble manager is told to save; Say may show the bubble later. A one-shot trigger switches
 * itself off after its last line, but with a film it goes on reporting itself as enabled until
 * that film has finished. RestoreState brings back the index and, for one-shots, whether it is
 * still on.
 */
using System.Numerics;
using AV.Q4.Client.Core.Cutscene;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Triggers;

/// <summary>Somebody says something when the player comes by: one line each time, and the place remembers which.</summary>
public sealed class SpeechBubbleTrigger : BoxTrigger, ISpeechBubbleTrigger
{
    [Authored(Meaning = "Its own within the place, so that it remembers its lines")] private int m_id = -1;
    [Authored(Meaning = "The player says it")] private bool m_followToPlayer;
    [Authored(Meaning = "Who says it, if not the player; left out: this object")] private Transform? m_target;
    [Authored] private Vector3 m_offset = SpeechBubbleUtils.bubblePlayerOffset;
    [Authored(Meaning = "Until it is said, as when a film has to show the speaker first")] private float m_delaySec;
    [Authored] private float m_showingTimeSec = 4;
    [Authored(Meaning = "Silence after a line")] private float m_cooldownTimeSec = 4;
    [Authored(Meaning = "Never again after the last line")] private bool m_isOneShot;
    [Authored] private List<string> m_texts = [];
    [Authored(Meaning = "Instead of plain texts")] private List<LocalizedString> m_localizedTexts = [];

    [Authored(Meaning = "Begins with the last line. Until it has been seen to its end, the line counts as not said yet")]
    private CutsceneBehaviour? m_film;

    /// <summary>
    /// In game time; RestoreState doesn't touch it, so a restored trigger may speak at once.
    /// </summary>
    private double m_cooldownExpirationTime;
    private bool m_isFilmUnseen;

    public int id => m_id;

    /// <summary>
    /// The line to be said next, not the one said last.
    /// </summary>
    public int textIndex { get; private set; }

    /// <summary>
    /// This is the state to save: a game left in the middle of the film comes back with the trigger
    /// on.
    /// </summary>
    public bool isEnabled => Enabled || m_isFilmUnseen;

    /// <summary>
    /// A single localized text is enough to make the plain ones ignored.
    /// </summary>
    private int textsCount => m_localizedTexts.Count > 0 ? m_localizedTexts.Count : m_texts.Count;

    [Dependency] private ISpeechBubbleManager bubbleManager { get; set; } = null!;
    [Dependency] private ISpeechBubblePresenter bubblePresenter { get; set; } = null!;

    public void RestoreState(SpeechBubbleState? state)
    {
        if (state == null) return;
        // The place may have fewer lines than when this was saved.
        textIndex = state.textIndex < textsCount ? state.textIndex : 0;
        // Others keep the Enabled they have, whatever the state says.
        if (m_isOneShot) Enabled = state.isEnabled;
    }

    protected override void OnStart() => bubbleManager.RegisterBubbleTrigger(this);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        bubbleManager?.UnregisterBubbleTrigger(this);
        m_film?.Finished -= OnFilmSeen;
    }

    /// <summary>A player who arrives during a film is noticed only after it, or he wouldn't see the line.</summary>
    protected override bool IsPlayerInside() => (isPlayerInside || Time.Scale > 0) && base.IsPlayerInside();

    protected override void OnPlayerEntered()
    {
        // An entry during the cooldown is used up: the player must leave and come back to hear the
        // line.
        if (textsCount == 0 || m_cooldownExpirationTime > Time.Now) return;
        Say(m_localizedTexts.Count > 0 ? m_localizedTexts[textIndex].ToString() : m_texts[textIndex]).Forget(this);
        // With three lines the index goes 0, 1, 2, 0, so 0 here means that the last line was just
        // said.
        textIndex = (textIndex + 1) % textsCount;
        if (textIndex == 0 && m_isOneShot)
        {
            Enabled = false;
            m_isFilmUnseen = m_film != null;
            m_film?.Finished += OnFilmSeen;
        }
        // Counted from the entry, not from the end of m_delaySec: with the default 4 and 4, an
        // entry at 10 blocks others until 18.
        m_cooldownExpirationTime = Time.Now + m_showingTimeSec + m_cooldownTimeSec;
        bubbleManager.SaveChanges();
    }

    private async Task Say(string text)
    {
        if (m_delaySec > 0) await Wait.Seconds(m_delaySec, this);
        // The player's bubble uses the common offset; m_offset counts only for other speakers.
        bubblePresenter.ShowSpeechBubble(m_followToPlayer
            ? new SpeechBubbleSettings(playerView.playerTransform, SpeechBubbleUtils.bubblePlayerOffset, m_showingTimeSec, text, true)
            : new SpeechBubbleSettings(m_target ?? Transform, m_offset, m_showingTimeSec, text, false));
    }

    private void OnFilmSeen()
    {
        m_film!.Finished -= OnFilmSeen;
        m_isFilmUnseen = false;
        // The save made on entering still had isEnabled true; this one records that the trigger is
        // spent.
        bubbleManager.SaveChanges();
    }
}
