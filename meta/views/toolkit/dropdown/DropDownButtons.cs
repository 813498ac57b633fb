/*
 * Grows and shrinks a rectangle between two heights when its button is clicked, and lets the
 * tutorial view model lock the button or press it. Clicks and tutorial changes both end in
 * PressAction, which flips the pressed flag, tells listeners, swaps the two marker objects and
 * starts the resize. The resize runs over several frames and gives way to a newer one through a
 * shared counter.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Buttons that fold out of another one. A tutorial may keep them folded, or want them open.</summary>
public sealed class DropDownButtons : Component
{
    [Authored(Meaning = "What grows")] private RectTransform m_rectTransform = null!;
    [Authored(Meaning = "Open, where the hub is a program of its own")] private float m_maxHeightForApp;
    [Authored(Meaning = "Open, over a game")] private float m_maxHeightForSDK;
    [Authored] private float m_minHeight;
    [Authored] private Button m_animButton = null!;
    [Authored(Meaning = "Shown while it is open")] private SceneObject? m_pressedObject;
    [Authored] private SceneObject? m_unpressedObject;
    [Authored(Meaning = "Units a second")] private float m_speed = 1200;
    [Authored] private bool m_isAffectedByTutorial;
    [Authored] private bool m_isOpenedInTutorial;
    [Authored] private bool m_isOpenedAfterTutorial = true;
    [Authored(Meaning = "Tutorials that keep it as it is")] private List<string> m_affectedTutorIds = [];

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    /// <summary>
    /// The state aimed at: it changes at the press, while the height is still on its way.
    /// </summary>
    private bool m_pressed;
    /// <summary>
    /// Number of the latest resize; an older one sees that it has changed and stops.
    /// </summary>
    private int m_animation;

    public event Action<bool>? onPressEvent;

    [Authored(Meaning = "Before it grows")] public AuthoredEvents onStartOpenEvent { get; private set; } = new();

    [Authored(Meaning = "When it has folded up")] public AuthoredEvents onCloseFinishEvent { get; private set; } = new();

    private float maxHeight => ExternalLibrariesConstants.isMetaApp ? m_maxHeightForApp : m_maxHeightForSDK;

    [AuthoredAction]
    public void PressAction()
    {
        // An authored call can come without a click, so the lock is checked here too.
        if (!m_animButton.Interactable) return;
        m_pressed = !m_pressed;
        onPressEvent?.Invoke(m_pressed);
        m_pressedObject.OrNull()?.SetActive(m_pressed);
        m_unpressedObject.OrNull()?.SetActive(!m_pressed);
        ScaleOverTime(m_rectTransform.Size with { Y = m_pressed ? maxHeight : m_minHeight }, m_pressed).Forget(this);
    }

    protected override void OnWake()
    {
        m_animButton.Clicked.Add(PressAction);
        if (!m_isAffectedByTutorial) return;
        Hold(m_tutorialViewModel.currentTutor.Subscribe(OnTutorialStateChanged));
        // Steps feed the same handler as tutorials, so it looks up the current tutorial itself and
        // uses its argument only to spot the finishing step.
        foreach (var id in m_affectedTutorIds) Hold(m_tutorialViewModel.ObserveStep(id).Subscribe(OnTutorialStateChanged));
    }

    /// <summary>Pressed again meanwhile, it turns round where it is.</summary>
    private async Task ScaleOverTime(Vector2 newSize, bool isPressed)
    {
        var animation = ++m_animation;
        if (isPressed) onStartOpenEvent.Invoke();
        var start = m_rectTransform.Size;
        // Only the distance left counts: 300 units at 1200 a second take 0.25 seconds, and a turn
        // halfway takes less. With no distance the loop is skipped and the last size is set at
        // once.
        var duration = Vector2.Distance(start, newSize) / m_speed;
        for (var time = 0f; time < duration; time += Time.UnscaledDelta)
        {
            m_rectTransform.Size = Vector2.Lerp(start, newSize, time / duration);
            await Wait.Frame(this);
            // Tested right after the wait, so an overtaken resize neither writes another size nor
            // raises the close event.
            if (animation != m_animation) return;
        }
        m_rectTransform.Size = newSize;
        if (!isPressed) onCloseFinishEvent.Invoke();
    }

    /// <param name="newState">The tutorial or step that came.</param>
    private void OnTutorialStateChanged(string? newState)
    {
        var current = m_tutorialViewModel.currentTutor.CurrentValue;
        // Without a tutorial the button is freed, but what is open stays open.
        if (string.IsNullOrEmpty(current))
        {
            m_animButton.Interactable = true;
            return;
        }
        var isFinished = m_tutorialViewModel.IsFinished(current);
        m_animButton.Interactable = isFinished || !m_affectedTutorIds.Contains(current);
        if (!m_animButton.Interactable) return;
        // Both tests before the question mark belong together. Once finished, it opens if
        // m_isOpenedAfterTutorial is set and otherwise stays as it is; during an unlisted tutorial
        // m_isOpenedInTutorial decides, which can also fold it.
        var wanted = isFinished || newState == TutorialConstants.FINISH_STATE_ID ? m_pressed || m_isOpenedAfterTutorial : m_isOpenedInTutorial;
        // PressAction only toggles, so it may run only when the state differs.
        if (wanted != m_pressed) PressAction();
    }
}
