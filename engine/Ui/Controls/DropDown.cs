/*
 * Keeps an index into a list of texts and shows the matching text in a caption. Open fills the
 * popup with a button for each text, and a click on one sets the index and closes the list.
 * Escape, the outside button, a second click on the control or its being disabled close it too.
 * Whether the list is open is read from the popup's active state, so there is no flag to keep in
 * step.
 */
namespace Quarry.Engine.Ui;

/// <summary>One of several texts, chosen from a list that opens over everything around it.</summary>
public sealed class DropDown : Control
{
    /// <summary>
    /// Grows with the longest list opened so far; surplus buttons are switched off, not destroyed.
    /// The button at place i sets index i for good, so the order must stay.
    /// </summary>
    private readonly List<Button> m_items = [];
    private int m_index = -1;

    public event Action<int>? Changed;

    [Authored] public List<string> Options { get; set; } = [];

    [Authored]
    public int Index
    {
        get => m_index;
        set
        {
            if (m_index == value) return;
            m_index = value;
            ShowCaption();
            Changed?.Invoke(value);
        }
    }

    [Authored(Meaning = "Shows the chosen text")]
    public Label? Caption { get; set; }

    [Authored(Meaning = "Appears when it is opened; carries a canvas that sorts itself")]
    public SceneObject? Popup { get; set; }

    [Authored(Meaning = "A button with a label, inside a column; one is made for each text")]
    public Button? Item { get; set; }

    [Authored(Meaning = "Lies around the open list; closes it")]
    public Button? Outside { get; set; }

    internal override bool IsOpen => Popup is { ActiveSelf: true };

    /// <summary>Replaces the texts; the choice stays if there still is one.</summary>
    public void SetOptions(IEnumerable<string> options)
    {
        Options = [.. options];
        // With index 5 and three texts left the choice becomes 2, with none left -1, and Changed
        // is raised by the property.
        if (m_index >= Options.Count) Index = Options.Count - 1;
        ShowCaption();
    }

    public void Open()
    {
        if (!Popup.IsAlive() || !Item.IsAlive() || !IsInteractable) return;
        Item.Object.SetActive(false);
        for (var i = 0; i < Options.Count; i++)
        {
            if (i == m_items.Count) m_items.Add(MakeItem(i));
            var label = m_items[i].GetComponentInChildren<Label>(includeInactive: true);
            if (label != null) (label.Text, label.Color) = (Options[i], i == m_index ? Theme.Accent : Theme.Text);
            m_items[i].Object.SetActive(true);
        }
        for (var i = Options.Count; i < m_items.Count; i++) m_items[i].Object.SetActive(false);
        Popup.SetActive(true);
        Focus.Set(this);
    }

    public void Close()
    {
        if (Popup.IsAlive()) Popup.SetActive(false);
    }

    public override void OnPointer(in PointerEvent e)
    {
        base.OnPointer(e);
        if (e.Kind != PointerKinds.Click) return;
        if (IsOpen) Close();
        else Open();
    }

    protected internal override void OnKeys()
    {
        base.OnKeys();
        if (!IsOpen) return;
        Focus.Take(Key.Up);
        Focus.Take(Key.Down);
        // Each step goes through the property and raises Changed at once, so closing with Escape
        // afterwards keeps the new choice.
        if (KeyRepeat.Fires(Key.Down) && m_index < Options.Count - 1) Index++;
        if (KeyRepeat.Fires(Key.Up) && m_index > 0) Index--;
    }

    protected internal override void OnEscape() => Close();

    protected override void OnWake()
    {
        Close();
        Outside?.Clicked.Add(Close);
        // Written past the property, so that choosing the first text by default raises no Changed.
        if (m_index < 0 && Options.Count > 0) m_index = 0;
        ShowCaption();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    private Button MakeItem(int index)
    {
        var made = Item!.Clone(Item!.Transform.Parent);
        made.Clicked.Add(() =>
        {
            Index = index;
            Close();
        });
        return made;
    }

    private void ShowCaption()
    {
        if (Caption.IsAlive()) Caption.Text = m_index >= 0 && m_index < Options.Count ? Options[m_index] : "";
    }
}
