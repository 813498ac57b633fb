/*
 * Builds a row of clickable elements from a template and marks the one at a given index. A click
 * runs `UpdateSelection`, which updates the view and then raises `ValueChanged`. `SetValues`
 * selects nothing itself, so the caller follows it with `UpdateView`.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.BaseComponents;

/// <summary>A row of choices, one of which is on.</summary>
public sealed class HorizontalSelector : Component
{
    private static readonly ILog m_log = new Log<HorizontalSelector>();

    [Authored(Meaning = "Cloned for every choice, never shown itself")]
    private HorizontalSelectorElement? m_elementTemplate;

    private readonly List<HorizontalSelectorElement> m_elements = [];

    /// <summary>The player picked another one.</summary>
    public event Action<int>? ValueChanged;

    public void SetValues(IReadOnlyList<LocalizedString> values) => SetValues(values, (element, value, onClick) => element.SetValue(value, onClick));

    public void SetValues(IReadOnlyList<string> values) => SetValues(values, (element, value, onClick) => element.SetValue(value, onClick));

    /// <summary>Shows a choice without telling anyone.</summary>
    public void UpdateView(int index)
    {
        // Switches all off first, so at most one is on; an index out of range leaves none on.
        foreach (var element in m_elements) element.SetSelection(false);
        if (index >= 0 && index < m_elements.Count) m_elements[index].SetSelection(true);
        else m_log.Error($"Index {index} is out of range", this);
    }

    public void UpdateSelection(int index)
    {
        UpdateView(index);
        // Raised even if that choice was already on, and after the view has changed.
        ValueChanged?.Invoke(index);
    }

    public void Clear()
    {
        foreach (var element in m_elements) element.Object.Destroy();
        m_elements.Clear();
    }

    private void SetValues<T>(IReadOnlyList<T> values, Action<HorizontalSelectorElement, T, Action> set)
    {
        // Comes before the template check, so the old choices go even if no new ones can be made.
        Clear();
        if (m_elementTemplate == null) return;
        var template = m_elementTemplate.Object;
        template.SetActive(false);
        for (var i = 0; i < values.Count; i++)
        {
            // Each click handler needs its own copy; sharing `i`, all would report `values.Count`
            // after the loop.
            var index = i;
            var element = template.Clone(template.Transform.Parent).GetComponent<HorizontalSelectorElement>()!;
            element.Object.SetActive(true);
            set(element, values[i], () => UpdateSelection(index));
            m_elements.Add(element);
        }
    }
}
