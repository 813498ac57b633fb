/*
 * Colours an element by whether the button above it can be used. The base class finds the button
 * on waking and listens to it only while enabled; the subclasses put the colour on an image or a
 * label.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Follows the nearest notifying button at or above its object.</summary>
public abstract class UIElementColorChanger : Component
{
    [Authored] protected Color m_normalColor = Color.White;
    [Authored] protected Color m_disableColor = new(0.61f, 0.61f, 0.61f, 0.5f);

    private readonly ILog m_log;
    private IButtonWithNotification? m_button;

    /// <summary>
    /// Takes the concrete class's name, so the log tells which changer failed.
    /// </summary>
    protected UIElementColorChanger() => m_log = new Log(GetType().Name);

    protected abstract void OnInteractableChanged(bool isInteractable);

    protected override void OnWake()
    {
        m_button = Object.GetComponentInParent<IButtonWithNotification>();
        // Without a button the component stays idle, as enabling and disabling both check for
        // null.
        if (m_button == null) m_log.Error("Can't find IButtonWithNotification", this);
    }

    protected override void OnEnable()
    {
        if (m_button == null) return;
        m_button.InteractableChanged += OnInteractableChanged;
        // Changes made while this was disabled weren't heard, so the present state is applied at
        // once.
        OnInteractableChanged(m_button.interactable);
    }

    protected override void OnDisable()
    {
        if (m_button != null) m_button.InteractableChanged -= OnInteractableChanged;
    }
}

public sealed class ImageColorChanger : UIElementColorChanger
{
    /// <summary>
    /// Does nothing if the object has no image.
    /// </summary>
    protected override void OnInteractableChanged(bool isInteractable) =>
        GetComponent<Image>()?.Color = isInteractable ? m_normalColor : m_disableColor;
}

public sealed class TextColorChanger : UIElementColorChanger
{
    protected override void OnInteractableChanged(bool isInteractable) =>
        GetComponent<Label>()?.Color = isInteractable ? m_normalColor : m_disableColor;
}
