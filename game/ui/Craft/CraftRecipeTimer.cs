/*
 * Moves onto a recipe button and shows there the time left and the progress of the machine it was
 * given, for as long as that machine is started.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class CraftRecipeTimer : KeelBehaviour
{
    [Authored] private Image? m_progress;
    [Authored] private Label? m_timeText;

    private IReadOnlyCraftMachine? m_craftMachine;

    public void SetRecipeButton(RecipeButton button)
    {
        // The position is zeroed after the move because it is relative to the new parent.
        Transform.SetParent(button.timerContainer, keepWorld: false);
        ((RectTransform)Transform).AnchoredPosition = default;
    }

    public void SetCraftMachine(IReadOnlyCraftMachine machine) => m_craftMachine = machine;

    protected override void OnUpdate()
    {
        if (m_craftMachine is not { isStarted: true } machine) return;
        m_timeText?.Text = machine.FormatTimeLeft();
        m_progress?.FillAmount = machine.currentProgress;
    }
}
