/*
 * Passes one switch on to all registered highlighters. Each TargetHighlighter registers when it is
 * created and unregisters when destroyed, so the list holds only those in between.
 */
namespace AV.Q4.Client.Core.UI;

/// <summary>Marks on the ground what the player has to do with now.</summary>
public interface ITargetHighlighter
{
    void SwitchState(bool isEnabled);
}

/// <summary>Lets the way of playing switch all marks at once.</summary>
public interface ITargetHighlighterMediator
{
    void SwitchState(bool isEnabled);

    void RegisterHighlighter(ITargetHighlighter highlighter);

    void UnregisterHighlighter(ITargetHighlighter highlighter);
}

public sealed class TargetHighlighterMediator : ITargetHighlighterMediator
{
    private static readonly ILog m_log = new Log<TargetHighlighterMediator>();

    private readonly List<ITargetHighlighter> m_highlighters = [];

    public void SwitchState(bool isEnabled)
    {
        // No highlighter may register or unregister from within its SwitchState, since changing
        // the list during the loop throws. One that registers later isn't told the last state.
        foreach (var highlighter in m_highlighters) highlighter.SwitchState(isEnabled);
    }

    public void RegisterHighlighter(ITargetHighlighter highlighter)
    {
        // A second entry would be switched twice and would remain after a single unregistering.
        if (m_highlighters.Contains(highlighter)) m_log.Error($"Highlighter already registered: {highlighter}");
        else m_highlighters.Add(highlighter);
    }

    public void UnregisterHighlighter(ITargetHighlighter highlighter)
    {
        if (!m_highlighters.Remove(highlighter)) m_log.Warning($"Highlighter {highlighter} don't registered");
    }
}
