/*
 * Runs a list that folds out, and the selector that shows the chosen item. Items come from AddItem
 * or are found in the container on waking, and a clicked item calls SelectItem. That moves the
 * selector to the item, gives it the item's content and folds the list up behind it. All movement
 * goes through Play, where a newer animation or Hide ends the older one. The blocker is switched
 * on before a movement and off again when it is done.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A list that folds out. The selector fetches what is chosen, and the list folds up behind it.</summary>
public sealed class CustomDropDown : Component
{
    [Authored] private Button m_dropDownButton = null!;
    [Authored(Meaning = "Lies around the open list; closes it")] private Button m_outsideButton = null!;
    [Authored] private SceneObject m_itemsContainer = null!;
    [Authored(Meaning = "The open list")] private SceneObject m_dropObject = null!;
    [Authored(Meaning = "Cuts the list off while it folds; hangs at its upper edge")] private RectTransform m_dropObjectMask = null!;
    [Authored(Meaning = "Takes all touches while something moves")] private SceneObject m_blockerObject = null!;
    [Authored] private CustomDropDownSelector m_selector = null!;
    [Authored] private BaseCustomDropDownItem m_itemPref = null!;
    [Authored(Meaning = "Lifts the open list over its surroundings")] private Canvas m_canvas = null!;
    [Authored(Meaning = "Seconds to the chosen item")] private float m_selectorAnimTime = 0.16f;
    [Authored(Meaning = "Seconds back, while the list folds up")] private float m_closeWithSelectorAnimTime = 0.16f;
    [Authored] private float m_openAnimTime = 0.16f;
    [Authored] private float m_closeAnimTime = 0.12f;

    private readonly Dictionary<string, BaseCustomDropDownItem> m_items = [];
    /// <summary>
    /// Where the selector rests. Hide puts it back there, since it may stop the selector halfway.
    /// </summary>
    private Vector2 m_selectorPlace;
    private bool m_isDropdownVisible;
    /// <summary>
    /// Number of the latest animation. Play raises it and goes on only while the number is still
    /// its own; Hide raises it to stop whatever is running.
    /// </summary>
    private int m_animation;

    public event Action<BaseCustomDropDownItem>? onItemStartSelecting;

    public event Action<BaseCustomDropDownItem>? onItemSelected;

    public BaseCustomDropDownItem? selectedItem { get; private set; }

    public IReadOnlyDictionary<string, BaseCustomDropDownItem> items => m_items;

    public void AddItems(Dictionary<string, object> itemsInitData)
    {
        foreach (var (id, data) in itemsInitData) AddItem(id, data);
    }

    public void AddItem(string id, object? data)
    {
        var item = m_itemPref.Clone(m_itemsContainer.Transform);
        item.Object.Name = id;
        item.Object.SetActive(true);
        item.Init(this, id, data);
        // Has to be stored before it is selected, because Find looks it up here.
        m_items[id] = item;
        // The first item is chosen at once but without onItemSelected, so callers have to read
        // selectedItem for it.
        if (m_items.Count == 1) SelectItemWithoutAnimation(id, false);
    }

    /// <summary>
    /// Raises no event, and the selector keeps its last content until another item is selected.
    /// </summary>
    public void ClearItems()
    {
        foreach (var item in m_itemsContainer.Children.ToArray()) item.Object.Destroy();
        m_items.Clear();
        selectedItem = null;
    }

    /// <summary>
    /// An unknown id is logged and changes nothing. selectedItem and onItemSelected wait until the
    /// list has folded up; if the animation is interrupted, selectedItem stays as it was.
    /// </summary>
    public async Task SelectItem(string id)
    {
        if (Find(id) is not { } item) return;
        SetBlockerObjectsStatus(true);
        onItemStartSelecting?.Invoke(item);
        if (!await PlaySelectAnimation(item)) return;
        selectedItem = item;
        // The list was folded up without ChangeDropObjectVisibility, so the flag is reset here.
        // Otherwise the next click would try to close a closed list.
        m_isDropdownVisible = false;
        onItemSelected?.Invoke(item);
    }

    public void SelectItemWithoutAnimation(string id, bool isNeedNotice)
    {
        if (Find(id) is not { } item) return;
        Show(item);
        selectedItem = item;
        if (isNeedNotice) onItemSelected?.Invoke(item);
    }

    public void ChangeDropObjectVisibility()
    {
        SetBlockerObjectsStatus(true);
        (m_isDropdownVisible ? PlayCloseAnimation() : PlayOpenAnimation()).Forget(this);
        // Says where the list is heading, not where it is: the animation is still running.
        m_isDropdownVisible = !m_isDropdownVisible;
    }

    /// <summary>
    /// Stops any animation and goes straight to the closed state. Raising the number comes first,
    /// so that an old animation can't move anything afterwards.
    /// </summary>
    public void Hide()
    {
        m_animation++;
        m_isDropdownVisible = false;
        ((RectTransform)m_selector.Transform).AnchoredPosition = m_selectorPlace;
        Close();
    }

    /// <summary>
    /// The button goes off together with the blocker, so that it can't start another movement
    /// during this one.
    /// </summary>
    public void SetBlockerObjectsStatus(bool isActive)
    {
        m_blockerObject.SetActive(isActive);
        m_dropDownButton.Interactable = !isActive;
    }

    protected override void OnWake()
    {
        m_selectorPlace = ((RectTransform)m_selector.Transform).AnchoredPosition;
        m_dropDownButton.Clicked.Add(ChangeDropObjectVisibility);
        m_outsideButton.Clicked.Add(ChangeDropObjectVisibility);
        AddAuthoredItems();
    }

    protected override void OnEnable() => Hide();

    protected override void OnDisable() => Hide();

    /// <summary>Others may have filled the list before it woke.</summary>
    private void AddAuthoredItems()
    {
        // Items from AddItem are already in m_items and are left out, so they aren't set up twice.
        foreach (var item in m_itemsContainer.GetComponentsInChildren<BaseCustomDropDownItem>().Where(item => !m_items.ContainsValue(item)).ToArray())
        {
            item.Init(this, null, null);
            m_items[item.id] = item;
            if (selectedItem == null) SelectItemWithoutAnimation(item.id, false);
        }
    }

    private BaseCustomDropDownItem? Find(string id)
    {
        if (m_items.TryGetValue(id, out var item)) return item;
        LogService.LogError("Cant find item with id " + id, nameof(CustomDropDown));
        return null;
    }

    private void Show(BaseCustomDropDownItem item)
    {
        m_selector.ChangeContent(item.contentHolder);
        // The chosen item becomes the first child of the container, which changes the order of the
        // others.
        item.Transform.SiblingIndex = 0;
    }

    private async Task PlayOpenAnimation()
    {
        m_canvas.SortsItself = true;
        m_dropObject.SetActive(true);
        // When interrupted it leaves the blocker alone, as that now belongs to whoever came
        // between.
        if (!await Play(m_openAnimTime, Unfold)) return;
        SetBlockerObjectsStatus(false);
        // Only now, so that a touch beside the list can't close it while it is still opening.
        m_outsideButton.Object.SetActive(true);
    }

    private async Task PlayCloseAnimation()
    {
        m_outsideButton.Object.SetActive(false);
        // Unfolding played backwards: at a quarter of the time the list still has three quarters
        // of its height.
        if (await Play(m_closeAnimTime, part => Unfold(1 - part))) Close();
    }

    private async Task<bool> PlaySelectAnimation(BaseCustomDropDownItem item)
    {
        m_outsideButton.Object.SetActive(false);
        // Both places are noted before anything moves, since Show reorders the items and may shift
        // this one.
        var (selector, from, to) = (m_selector.Transform, m_selector.Transform.Position, item.Transform.Position);
        // Starts from the current place each time, so it isn't an even movement: after parts 0.25
        // and 0.5 the selector has covered 62.5 percent. Part 1 brings it exactly to the item.
        if (!await Play(m_selectorAnimTime, part => selector.Position = Vector3.Lerp(selector.Position, to, part))) return false;
        Show(item);
        var isDone = await Play(m_closeWithSelectorAnimTime, part =>
        {
            selector.Position = Vector3.Lerp(to, from, part);
            Unfold(1 - part);
        });
        if (isDone) Close();
        return isDone;
    }

    /// <returns>No when something else came between.</returns>
    private async Task<bool> Play(float duration, Action<float> show)
    {
        var animation = ++m_animation;
        // The first step is shown at once, without waiting. With 0.16 seconds and frames of 0.05
        // the parts are 0.3125, 0.625, 0.9375 and, clamped, 1.
        for (var time = 0f; time < duration; await Wait.Frame(this))
        {
            if (animation != m_animation) return false;
            time += Time.UnscaledDelta;
            show(Math.Clamp(time / duration, 0, 1));
        }
        // Another animation may have begun during the last wait, so the number is checked once
        // more.
        return animation == m_animation;
    }

    private void Unfold(float part) => m_dropObjectMask.Transform.LocalScale = new(1, part, 1);

    private void Close()
    {
        SetBlockerObjectsStatus(false);
        m_outsideButton.Object.SetActive(false);
        m_dropObject.SetActive(false);
        m_canvas.SortsItself = false;
    }
}
