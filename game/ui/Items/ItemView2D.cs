/*
 * Shows one item in a cell and lets a pool use such views again. SetItem stores the item, brings
 * count and durability up to date, switches the view on and only then waits for the icon. The
 * update methods read the stored item, so they can be called again by themselves when its count or
 * wear changes.
 */
using System.Globalization;
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Items;

/// <summary>One item as it lies in a cell: its icon, how many, and how worn it is.</summary>
public sealed class ItemView2D : Component
{
    private static readonly ILog m_log = new Log<ItemView2D>();

    [Authored] private AsyncImage? m_image;
    [Authored] private Label? m_textCount;
    [Authored] private DurabilityBar? m_durabilityBar;
    [Authored] private Color m_brokenColor = new(1, 0, 0);
    [Authored] private Color m_normalColor = Color.White;

    public IItem? item { get; private set; }

    public async Task SetItem(IItem? item)
    {
        if (item == null)
        {
            m_log.Error("Trying to set null item", this);
            return;
        }
        // Read before the item is replaced, so that an unchanged icon isn't loaded again.
        var lastIcon = this.item?.icon;
        this.item = item;
        UpdateVisualElements();
        Object.SetActive(true);
        if (lastIcon != item.icon && m_image != null) await m_image.SetSpriteAsync(item.icon);
    }

    public void UpdateVisualElements()
    {
        // Called without a number, so a " + 12" set earlier through UpdateCount disappears here.
        UpdateCount();
        UpdateDurability();
    }

    public void HideDurabilityAndCount()
    {
        // Lasts only until the next UpdateVisualElements, which decides anew from the item whether
        // each is shown.
        m_textCount?.Object.SetActive(false);
        m_durabilityBar?.Object.SetActive(false);
    }

    /// <param name="elsewhere">How many more of it the player has.</param>
    public void UpdateCount(int elsewhere = 0)
    {
        if (item == null || m_textCount == null) return;
        m_textCount.Object.SetActive(item.IsStackable());
        // With a count of 5, 12 elsewhere gives "5 + 12"; zero or less gives just "5".
        var more = elsewhere > 0 ? string.Create(CultureInfo.InvariantCulture, $" + {elsewhere}") : "";
        if (item.IsStackable()) m_textCount.Text = item.count.ToString(CultureInfo.InvariantCulture) + more;
    }

    public void UpdateDurability()
    {
        // Null stands for whatever has no wear to show: no item, an item that isn't breakable, or
        // a weapon whose IsBreakableWeapon is false. The bar is then hidden and the icon keeps its
        // normal colour.
        var breakable = item is WeaponItem weapon && !weapon.IsBreakableWeapon() ? null : item as IBreakableItem;
        m_durabilityBar?.Object.SetActive(breakable != null);
        if (breakable != null) m_durabilityBar?.SetDurability(breakable.GetNormalizedDurability());
        // A durability of exactly 1 still counts as whole enough for the normal colour; anything
        // below it is tinted.
        m_image?.image.Color = breakable is { durability: < 1 } ? m_brokenColor : m_normalColor;
    }

    protected override void OnWake() => m_image?.image.Sprite = null;
}

public sealed class ItemView2DPool : UniversalPool<ItemView2D>
{
    private static readonly Vector2 m_originalSize = new(164);

    public override void Release(ItemView2D? instance)
    {
        // A cell may have resized the view, so the size is put back before the pool hands it out
        // again. A destroyed or missing view skips this but still goes to the base method.
        if (instance.IsAlive() && instance.Transform is RectTransform rect) rect.SizeOffset = m_originalSize;
        base.Release(instance);
    }
}
