/*
 * Holds what a drop-down list offers. The base class knows its id and its list and passes a click
 * on to SelectItem there; TextDropDownItem adds a text and its data. The list calls Init on each
 * item to introduce itself.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>One of the things to choose from in a <see cref="CustomDropDown"/>.</summary>
public abstract class BaseCustomDropDownItem : Component
{
    [Authored] private Button m_selectButton = null!;
    [Authored(Meaning = "What it looks like; the closed list shows a copy")] private SceneObject m_contentHolder = null!;
    [Authored] private string m_id = "";

    /// <summary>
    /// Null until Init, and until then a click does nothing.
    /// </summary>
    private CustomDropDown? m_dropDownController;

    public string id => m_id;

    public SceneObject contentHolder => m_contentHolder;

    public abstract object? data { get; }

    /// <summary>Without an id or data it keeps its own.</summary>
    public virtual void Init(CustomDropDown dropDownController, string? newId, object? newData)
    {
        m_dropDownController = dropDownController;
        if (!string.IsNullOrEmpty(newId)) m_id = newId;
    }

    /// <summary>
    /// List and id are read at the click, not on waking, so Init may come later or change them.
    /// </summary>
    protected override void OnWake() => m_selectButton.Clicked.Add(() => m_dropDownController?.SelectItem(m_id).Forget(m_dropDownController));
}

public sealed class TextDropDownItemData
{
    public string m_localeKey = "";
}

/// <summary>A text of the hub.</summary>
public sealed class TextDropDownItem : BaseCustomDropDownItem
{
    [Authored] private AVLocalisedRichText m_text = null!;

    private TextDropDownItemData? m_data;

    public override object? data => m_data;

    public override void Init(CustomDropDown dropDownController, string? newId, object? newData)
    {
        base.Init(dropDownController, newId, newData);
        // Null keeps the present data. An object of another type becomes null here, and the text
        // then stays as it was.
        if (newData != null) m_data = newData as TextDropDownItemData;
        if (m_data != null) m_text.SetKey(m_data.m_localeKey);
    }
}
