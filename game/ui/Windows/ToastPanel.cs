using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>A short message that goes by itself.</summary>
public sealed class ToastPanel : TweenedWindow
{
    private const float INDENT = 32;
    private const float SHOWN_SECONDS = 2;
    private const float GAP = 12;

    /// <summary>Longer messages are broken: at this width they lie between the player's health and his energy in any window.</summary>
    private const float WIDEST_TEXT = 460;

    [Authored] private Label? m_itemNameText;

    private int m_lastNumber;
    private Vector2 m_homePlace;

    private RectTransform rect => (RectTransform)Transform;

    public void ShowCantSwapBags() => Show("notice_swap_bag");

    public void ShowCantTransferBag() => Show("notice_take_off_bag");

    public void ShowCantDeleteBag() => Show("notice_throw_bag");

    public void ShowUpgradeCraftMachine() => Show("notice_improve_bench");

    public void ShowNotEnoughtIngredients() => Show("notice_few_materials");

    public void ShowNoFreeSpaceInInventory() => Show("notice_full_inventory");

    public void ShowNotHurt() => Show("notice_not_hurt");

    public void ShowNoFreeSpaceInContainer() => Show("notice_full_container");

    public Task ShowTextWithDelay(string message) => ShowTextWithDelay(message, SHOWN_SECONDS);

    public async Task ShowTextWithDelay(string message, float delay)
    {
        if (m_itemNameText != null)
        {
            m_itemNameText.Text = message;
            var width = MathF.Min(m_itemNameText.PreferredWidth, WIDEST_TEXT) + 1.5f * INDENT;
            // The height of a broken text follows from its width.
            rect.SizeOffset = new Vector2(width, rect.SizeOffset.Y);
            rect.SizeOffset = new Vector2(width, m_itemNameText.PreferredHeight + INDENT);
        }
        FindPlace();
        var number = ++m_lastNumber;
        this.OpenIfClosed();
        await Wait.RealSeconds(delay, this);
        // A newer message has its own time.
        if (number == m_lastNumber) await CloseAsync();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_itemNameText);
        m_homePlace = rect.AnchoredPosition;
    }

    /// <summary>Below a button or an invitation into the hub that is at the same place, so that both can be read.</summary>
    private void FindPlace()
    {
        rect.AnchoredPosition = m_homePlace;
        var place = rect.WorldRect;
        // Looked for where the first line will be: others may end above the middle of a long message.
        var firstLine = new Vector2(place.Center.X, place.Max.Y - INDENT);
        if (HitTest.Top(firstLine)?.Rect.WorldRect is { } other && other.Size.Y < Screen.Height / 5f)
            rect.AnchoredPosition -= new Vector2(0, place.Max.Y - other.Min.Y + GAP);
    }

    private void Show(string key) => ShowTextWithDelay(LocalizationExtensions.CreateStringUI(key).ToString()).Forget(this);
}
