/*
 * Lets the player set a count with a slider or the plus and minus buttons, then starts that many.
 * The buttons go through SetCount, which keeps the count in range, while the slider calls
 * OnCountChanged directly; both end by storing the count in CraftItemInfo, from which StartCraft
 * takes it. Each enabling reads the limits again and begins at 1.
 */
using System.Globalization;
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Chooses how many to make at once.</summary>
public sealed class MultipleCraftPanel : KeelBehaviour
{
    [Authored] private CraftItemInfo? m_itemInfo;
    [Authored] private AsyncImage? m_itemIcon;
    [Authored] private Label? m_minCount;
    [Authored] private Label? m_currentCount;
    [Authored] private Label? m_maxCount;
    [Authored(Meaning = "Says what comes out in all, since some things are made by the handful")] private Label? m_total;
    [Authored] private Slider? m_slider;
    [Authored] private Button? m_minusButton;
    [Authored] private Button? m_plusButton;
    [Authored] private Button? m_cancelButton;
    [Authored] private Button? m_craftButton;

    [Dependency] private ICraftStarter craftStarter { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void SetCount(int count)
    {
        // The inner Max keeps the range valid, since Clamp throws when the upper bound is below
        // the lower. With a maximum of 5, 7 becomes 5 and 0 becomes 1; with a maximum of 0 the
        // result is 1.
        count = Math.Clamp(count, 1, Math.Max(1, m_itemInfo!.maxItemsCount));
        m_slider?.SetSilently(count);
        // Called by hand because the slider was set silently, and may be missing altogether.
        OnCountChanged(count);
    }

    protected override void OnCreated()
    {
        m_minusButton?.Clicked.Add(() => SetCount(m_itemInfo!.itemsCount - 1));
        m_plusButton?.Clicked.Add(() => SetCount(m_itemInfo!.itemsCount + 1));
        m_cancelButton?.Clicked.Add(Close);
        m_craftButton?.Clicked.Add(StartCraft);
        // The slider's values aren't clamped in code; they rely on the limits set in OnEnable.
        m_slider?.Changed += OnCountChanged;
    }

    protected override void OnEnable()
    {
        // Comes before the early return, so that it pairs with the removal in OnDisable in either
        // case.
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        if (activeCraftMachineProvider.selectedRecipe is not { } recipe || m_itemInfo == null) return;
        m_minCount?.Text = "1";
        m_maxCount?.Text = Text(m_itemInfo.maxItemsCount);
        m_slider?.Minimum = 1;
        m_slider?.Maximum = m_itemInfo.maxItemsCount;
        // Follows the limits, so that the slider is set within its new range.
        SetCount(1);
        m_itemIcon?.SetSpriteAsync(recipe.result.icon).Forget(this);
    }

    protected override void OnDisable() => activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;

    private static string Text(float count) => count.ToString(CultureInfo.InvariantCulture);

    /// <summary>Closes the panel when another recipe is chosen, since its numbers are those of the old one.</summary>
    private void OnRecipeSelected(CraftRecipeConfig? recipe) => Close();

    private void OnCountChanged(float count)
    {
        // The slider works in floats, and the cast cuts off any fraction: 3.9 counts as 3.
        m_itemInfo?.SetCount((int)count);
        m_currentCount?.Text = Text(count);
        // The total counts pieces, not rounds: 4 rounds of a recipe that gives 3 are shown as 12.
        if (activeCraftMachineProvider.selectedRecipe is { } recipe)
            m_total?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, "craft_several",
                recipe.result.GetLocalizedTitle(), (int)count * recipe.resultAmount);
    }

    private void StartCraft()
    {
        // After a failed start the panel stays open with its count, so the player can choose a
        // smaller one.
        if (!craftStarter.TryStart(m_itemInfo!.itemsCount)) return;
        // The next time the window offers to make one piece again.
        m_itemInfo.SetCount(1);
        Close();
    }

    /// <summary>
    /// Switching the object off also runs OnDisable, which ends the subscription.
    /// </summary>
    private void Close() => Object.SetActive(false);
}
