/*
 * Shows an item's title and details in a box sized to its text and placed next to the item.
 * Opening sets the text first, since the position depends on the size that follows from it. The
 * last item shown is remembered, so a change of language while the box is enabled runs the same
 * path again.
 */
using System.Numerics;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What an item is, in a box beside it.</summary>
public sealed class ToolTipPanel : TweenedWindow
{
    private const float INDENT = 32;
    private const float DISTANCE = 10;

    [Authored] private Label? m_itemNameText;
    [Authored] private Label? m_infoText;

    private (ItemView2D View, ItemConfig Config)? m_shown;

    private RectTransform rect => (RectTransform)Transform;

    public void OpenNow(ItemView2D itemView, ItemConfig config)
    {
        m_shown = (itemView, config);
        SetText(config.GetLocalizedTitle().ToString(), itemView.item?.GetInfo().TrimEnd() ?? "");
        SetPosition(itemView);
        this.OpenIfClosed();
    }

    public void SetText(string name, string info)
    {
        if (m_itemNameText == null || m_infoText == null) return;
        (m_itemNameText.Text, m_infoText.Text) = (name, info);
        // The wider text decides: 200 and 150 give 200 + 2 x 32 = 264.
        var width = MathF.Max(m_itemNameText.PreferredWidth, m_infoText.PreferredWidth);
        rect.SizeOffset = new Vector2(width + 2 * INDENT, m_itemNameText.PreferredHeight + m_infoText.PreferredHeight + 1.5f * INDENT);
    }

    /// <summary>Beside the item, towards the middle of the screen.</summary>
    public void SetPosition(ItemView2D itemView)
    {
        var item = (RectTransform)itemView.Transform;
        var scale = rect.Canvas?.Scale ?? 1;
        // Half of both sizes plus the gap, so the edges don't touch. With a box 300 wide, an item
        // 100 wide and scale 1, the centres lie 210 apart: an item at 1500 on a screen of 1920
        // puts the box at 1290.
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

    protected override void OnEnable() => Localization.LanguageChanged += Translate;

    protected override void OnDisable() => Localization.LanguageChanged -= Translate;

    private void Translate()
    {
        // The item's view may have been destroyed since, and then there is nothing to stand
        // beside.
        if (m_shown is { View: var view, Config: var config } && view.IsAlive()) OpenNow(view, config);
    }
}
