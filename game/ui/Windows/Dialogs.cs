using System.Numerics;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Yes or no.</summary>
public sealed class ConfirmPanel : TweenedWindow
{
    [Authored] private Button? m_okButton;
    [Authored] private Button? m_cancelButton;
    [Authored(Meaning = "{0} is what the question is about")] private RichTextLocalization? m_question;

    public event Action<bool>? Closed;

    public void OpenNow(string subject)
    {
        OpenNow();
        m_question?.SetArguments(subject);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_okButton);
        this.CheckNotNull(m_cancelButton);
        m_okButton?.Clicked.Add(() => Answer(true));
        m_cancelButton?.Clicked.Add(() => Answer(false));
    }

    private void Answer(bool isConfirmed)
    {
        Closed?.Invoke(isConfirmed);
        CloseNow();
    }
}

/// <summary>A short message that goes by itself.</summary>
public sealed class ToastPanel : TweenedWindow
{
    private const float INDENT = 32;
    private const float SHOWN_SECONDS = 2;

    [Authored] private Label? m_itemNameText;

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
            ((RectTransform)Transform).SizeOffset = new Vector2(m_itemNameText.PreferredWidth + 1.5f * INDENT, m_itemNameText.PreferredHeight + INDENT);
        }
        if (state != WindowState.Opened) OpenNow();
        await Wait.Seconds(delay, this);
        await CloseAsync();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_itemNameText);
    }

    private void Show(string key) => ShowTextWithDelay(LocalizationExtensions.CreateStringUI(key).ToString()).Forget(this);
}

/// <summary>What an item is, in a box beside it.</summary>
public sealed class ToolTipPanel : TweenedWindow
{
    private const float INDENT = 32;
    private const float DISTANCE = 10;

    [Authored] private Label? m_itemNameText;
    [Authored] private Label? m_infoText;

    private RectTransform rect => (RectTransform)Transform;

    public void OpenNow(ItemView2D itemView, ItemConfig config)
    {
        SetText(config.GetLocalizedTitle().ToString(), itemView.item?.GetInfo().TrimEnd() ?? "");
        SetPosition(itemView);
        if (state != WindowState.Opened) OpenNow();
    }

    public void SetText(string name, string info)
    {
        if (m_itemNameText == null || m_infoText == null) return;
        (m_itemNameText.Text, m_infoText.Text) = (name, info);
        var width = MathF.Max(m_itemNameText.PreferredWidth, m_infoText.PreferredWidth);
        rect.SizeOffset = new Vector2(width + 2 * INDENT, m_itemNameText.PreferredHeight + m_infoText.PreferredHeight + 1.5f * INDENT);
    }

    /// <summary>Beside the item, towards the middle of the screen.</summary>
    public void SetPosition(ItemView2D itemView)
    {
        var item = (RectTransform)itemView.Transform;
        var scale = rect.Canvas?.Scale ?? 1;
        var (place, away) = (item.WorldRect.Center, (rect.Size + item.Size) / 2 + new Vector2(DISTANCE));
        var x = place.X + away.X * (place.X > Screen.Width / 2 ? -1 : 1) * scale;
        var y = place.Y + away.Y * (place.Y > Screen.Height / 2 ? -1 : 1) * scale;
        rect.Position = new Vector3(x, y, 0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_itemNameText);
    }
}
