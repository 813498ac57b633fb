namespace Quarry.Engine.Ui;

/// <summary>On or off. Below a <see cref="ToggleGroup"/> exactly one is on: tabs and choices.</summary>
public sealed class Toggle : Control
{
    private bool m_isOn;

    /// <summary>Raised on every real change, also by code.</summary>
    public event Action<bool>? Changed;

    [Authored]
    public bool IsOn
    {
        get => m_isOn;
        set
        {
            if (m_isOn == value) return;
            SetSilently(value);
            if (value && Object != null) GetComponentInParent<ToggleGroup>()?.SwitchOffOthers(this);
            Changed?.Invoke(value);
        }
    }

    [Authored(Meaning = "Shown while it is on")]
    public SceneObject? OnMark { get; set; }

    [Authored(Meaning = "Shown while it is off")]
    public SceneObject? OffMark { get; set; }

    [Authored(Meaning = "What is shown with it, such as the page of a tab")]
    public SceneObject? Page { get; set; }

    [AuthoredAction]
    public void SwitchOn() => IsOn = true;

    /// <summary>Changes the value without telling anyone.</summary>
    public void SetSilently(bool value)
    {
        m_isOn = value;
        ShowMarks();
    }

    public override void OnPointer(in PointerEvent e)
    {
        base.OnPointer(e);
        if (e.Kind != PointerKinds.Click || !IsInteractable) return;
        if (!m_isOn || GetComponentInParent<ToggleGroup>() == null) IsOn = !m_isOn;
    }

    /// <summary>Shows the value anew, which may have changed while the switch was hidden.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        ShowMarks();
    }

    private void ShowMarks()
    {
        // While a template is being read, the marks may not be set yet.
        if (Object is not { ActiveInHierarchy: true }) return;
        if (OnMark.IsAlive()) OnMark.SetActive(m_isOn);
        if (OffMark.IsAlive()) OffMark.SetActive(!m_isOn);
        if (Page.IsAlive()) Page.SetActive(m_isOn);
    }
}

/// <summary>Lets only one of the toggles below it be on.</summary>
public sealed class ToggleGroup : UiComponent
{
    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Object.GetComponentsInChildren<Toggle>(includeInactive: true))
        {
            if (toggle != chosen) toggle.IsOn = false;
        }
    }
}
