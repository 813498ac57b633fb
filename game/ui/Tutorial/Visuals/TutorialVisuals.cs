/*
 * Gives lessons one place from which to reach the frames, hint, icon, arrow and touch mask.
 * Lessons drive each visual through its own methods, while the mask is reached only through
 * `SetMask`. `HideAll` also runs at start, so nothing authored as active stays on screen before a
 * lesson asks for it.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Everything by which lessons point at things.</summary>
public interface ITutorialVisuals
{
    TutorialHighlight highlight { get; }

    TutorialHighlight3D highlight3D { get; }

    TutorialHint hint { get; }

    TutorialIcon icon { get; }

    TutorialTargetDirectionHelper direction { get; }

    /// <summary>Lets only touches on the target and on the way out through.</summary>
    void SetMask(bool isOn, RectTransform? target, RectTransform? wayOut = null);

    void HideAll();
}

public sealed class TutorialVisuals : Component, ITutorialVisuals
{
    [Authored] public TutorialHighlight highlight { get; private set; } = null!;

    [Authored] public TutorialHighlight3D highlight3D { get; private set; } = null!;

    [Authored] public TutorialHint hint { get; private set; } = null!;

    [Authored] public TutorialIcon icon { get; private set; } = null!;

    [Authored] public TutorialTargetDirectionHelper direction { get; private set; } = null!;

    [Authored] private InteractionMask m_interactionMask = null!;

    public void SetMask(bool isOn, RectTransform? target, RectTransform? wayOut = null)
    {
        // Both openings are set before the mask goes on, so it doesn't start with those of an
        // earlier step. A null replaces the former one, too.
        m_interactionMask.SetTarget(target);
        m_interactionMask.SetWayOut(wayOut);
        if (isOn) m_interactionMask.Enable();
        else m_interactionMask.Disable();
    }

    public void HideAll()
    {
        // Deactivates these objects directly, since their own `Hide` methods would fade them out
        // over time.
        highlight.Object.SetActive(false);
        highlight3D.Object.SetActive(false);
        hint.Object.SetActive(false);
        icon.Hide();
        direction.Hide();
        SetMask(false, null);
    }

    protected override void OnStart() => HideAll();
}
