using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A list that folds out. What is chosen goes to its top, and its look onto the closed list.</summary>
public sealed class CustomDropDown : Component
{
    [Authored] private Button m_dropDownButton = null!;
    [Authored(Meaning = "Lies around the open list; closes it")] private Button m_outsideButton = null!;
    [Authored] private SceneObject m_itemsContainer = null!;
    [Authored(Meaning = "The open list and what lies around it; carries a canvas that sorts itself")] private SceneObject m_dropObject = null!;
    [Authored(Meaning = "Cuts the list off while it folds")] private RectTransform m_dropObjectMask = null!;
    [Authored(Meaning = "Shows the chosen item")] private SceneObject m_selector = null!;
    [Authored] private BaseCustomDropDownItem m_itemPref = null!;
    [Authored] private float m_openAnimTime = 0.16f;
    [Authored] private float m_closeAnimTime = 0.12f;

    private readonly Dictionary<string, BaseCustomDropDownItem> m_items = [];
    private bool m_isDropdownVisible;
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
        m_items[id] = item;
        if (m_items.Count == 1) SelectItemWithoutAnimation(id, false);
    }

    public void ClearItems()
    {
        foreach (var item in m_itemsContainer.Children.ToArray()) item.Object.Destroy();
        m_items.Clear();
        selectedItem = null;
    }

    public async Task SelectItem(string id)
    {
        if (Find(id) is not { } item) return;
        onItemStartSelecting?.Invoke(item);
        Show(item);
        await Fold(isOpen: false);
        onItemSelected?.Invoke(item);
    }

    public void SelectItemWithoutAnimation(string id, bool isNeedNotice)
    {
        if (Find(id) is not { } item) return;
        Show(item);
        if (isNeedNotice) onItemSelected?.Invoke(item);
    }

    public void ChangeDropObjectVisibility() => Fold(!m_isDropdownVisible).Forget(this);

    public void Hide()
    {
        m_animation++;
        m_isDropdownVisible = false;
        SetOpen(false);
    }

    protected override void OnWake()
    {
        m_dropDownButton.Clicked.Add(ChangeDropObjectVisibility);
        m_outsideButton.Clicked.Add(ChangeDropObjectVisibility);
    }

    protected override void OnEnable() => Hide();

    protected override void OnDisable() => Hide();

    private BaseCustomDropDownItem? Find(string id)
    {
        if (m_items.TryGetValue(id, out var item)) return item;
        LogService.LogError("Cant find item with id " + id, nameof(CustomDropDown));
        return null;
    }

    private void Show(BaseCustomDropDownItem item)
    {
        foreach (var old in m_selector.Children.ToArray()) old.Object.Destroy();
        item.contentHolder.Clone(m_selector.Transform);
        item.Transform.SiblingIndex = 0;
        selectedItem = item;
    }

    private async Task Fold(bool isOpen)
    {
        var animation = ++m_animation;
        m_isDropdownVisible = isOpen;
        SetOpen(true);
        var duration = isOpen ? m_openAnimTime : m_closeAnimTime;
        for (var time = 0f; time < duration; await Wait.Frame(this))
        {
            if (animation != m_animation) return;
            time += Time.UnscaledDelta;
            var share = Math.Clamp(time / duration, 0, 1);
            m_dropObjectMask.Transform.LocalScale = new(1, isOpen ? share : 1 - share, 1);
        }
        if (animation == m_animation && !isOpen) SetOpen(false);
    }

    private void SetOpen(bool isOpen)
    {
        m_dropObject.SetActive(isOpen);
        m_outsideButton.Object.SetActive(isOpen);
    }
}
