/*
 * Draws one reusable line of a quest list, as a title or as a step in one of three states.
 * QuestWidget hides all its lines, takes the first one that isn't shown, fills it with Show and
 * then colours it with a MarkAs method. That order matters, because Show switches the step marker
 * off and Mark switches it on again for steps.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One line of a quest: its title, or a step.</summary>
public sealed class QuestGoal : Component
{
    [Authored(Meaning = "Marks a step")] private Image? m_completeMarker;
    [Authored(Meaning = "Marks the title")] private Image? m_questMarker;
    [Authored(Meaning = "Joins the steps")] private SceneObject? m_stepLine;
    [Authored] private Color m_activeColor = Theme.Accent;
    [Authored] private Color m_completedColor = Theme.Good;
    [Authored] private Color m_inactiveColor = Theme.Faint;
    [Authored] private RichTextLocalization? m_title;

    /// <summary>
    /// Asks for the line's own flag, not its parents': QuestWidget switches the container off when
    /// no line is shown, and has to find the lines it shows next before it switches the container
    /// on again.
    /// </summary>
    public bool isShown => Object.ActiveSelf;

    public void Show(LocalizedString text)
    {
        m_title?.StringReference = text;
        Show();
    }

    public void Show(string text)
    {
        m_title?.SetManualText(text);
        Show();
    }

    public void Hide() => Object.SetActive(false);

    public void MarkAsTitle(bool isDone)
    {
        var color = isDone ? m_completedColor : m_activeColor;
        // The step marker is off for a title, so its colour here isn't seen.
        Mark(isTitle: true, color, color, isDone ? m_completedColor : Color.White);
    }

    public void MarkAsActive() => Mark(isTitle: false, m_activeColor, m_activeColor, Color.White);

    public void MarkAsInactive() => Mark(isTitle: false, m_activeColor, m_inactiveColor, m_inactiveColor);

    /// <summary>
    /// Only a finished step has a white marker; its text takes the completed colour instead.
    /// </summary>
    public void MarkAsCompleted() => Mark(isTitle: false, m_completedColor, Color.White, m_completedColor);

    private void Show()
    {
        m_completeMarker?.Object.SetActive(false);
        Object.SetActive(true);
    }

    private void Mark(bool isTitle, Color questMarker, Color stepMarker, Color text)
    {
        m_stepLine?.SetActive(!isTitle);
        m_questMarker?.Object.SetActive(isTitle);
        m_questMarker?.Color = questMarker;
        m_completeMarker?.Object.SetActive(!isTitle);
        m_completeMarker?.Color = stepMarker;
        m_title?.color = text;
    }
}
