/*
 * Shows one required item with the amount at hand against the amount needed. Init fills the view
 * and Clear turns it into an empty slot; both may be called repeatedly on the same view. They
 * share m_item with the button's handler, which uses it to show a toast about where the item comes
 * from.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something that the player must give, and how much of it he has. Pressed, it says what that is and where to get it.</summary>
public sealed class RequiredItemView : KeelBehaviour
{
    private const float SHOWN_SECONDS = 6;

    [Authored] private AsyncImage? m_icon;
    [Authored] private Image? m_background;
    [Authored] private Label? m_count;
    [Authored] private SceneObject? m_emptyIcon;
    [Authored(Meaning = "There is enough of it")] private SceneObject? m_collectedIndicator;
    [Authored] private Color m_availableViewColor = Color.White;
    [Authored] private Color m_unavailableViewColor = Color.White;
    [Authored] private Color m_availableTextColor = Color.White;
    [Authored] private Color m_unavailableTextColor = Color.White;

    /// <summary>
    /// Null while the slot is empty; a press then does nothing.
    /// </summary>
    private ItemConfig? m_item;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ItemOrigins itemOrigins { get; set; } = null!;

    public void Init(ItemConfig? item, int available, int required)
    {
        m_item = item;
        Object.SetActive(true);
        m_emptyIcon?.SetActive(false);
        // Not awaited, so colours and numbers are right at once and the icon may follow later.
        m_icon?.SetSpriteAsync(item?.icon ?? "").Forget(this);
        // Having exactly the required amount is enough: 3 of 3 counts as collected, 2 of 3
        // doesn't.
        var isEnough = available >= required;
        m_collectedIndicator?.SetActive(isEnough);
        m_background?.Color = isEnough ? m_availableViewColor : m_unavailableViewColor;
        // Only the first number is coloured by this tag; in "2/5" the "/5" keeps the label's own
        // colour.
        m_count?.Text = $"<color=#{(isEnough ? m_availableTextColor : m_unavailableTextColor).ToHex()}>{available}</color>/{required}";
    }

    /// <summary>
    /// Leaves the object itself switched on, so the empty slot stays visible.
    /// </summary>
    public void Clear()
    {
        m_item = null;
        m_icon?.UnloadSprite();
        m_emptyIcon?.SetActive(true);
        m_collectedIndicator?.SetActive(false);
        m_background?.Color = m_unavailableViewColor;
        m_count?.Text = "";
    }

    /// <summary>
    /// Added once for the life of the view. The handler reads m_item when pressed, so Init and
    /// Clear needn't touch the button.
    /// </summary>
    protected override void OnCreated() => GetComponent<Button>()?.Clicked.Add(Explain);

    private void Explain()
    {
        if (m_item is not { } item) return;
        windowManager.FindWindow<ToastPanel>()?.ShowTextWithDelay(itemOrigins.Describe(item), SHOWN_SECONDS).Forget(this);
    }
}
