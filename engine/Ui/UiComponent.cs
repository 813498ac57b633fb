using System.Diagnostics.CodeAnalysis;

namespace Quarry.Engine.Ui;

/// <summary>A component that needs a rectangle to live on.</summary>
public abstract class UiComponent : Component
{
    public RectTransform Rect =>
        Transform as RectTransform ?? throw new InvalidOperationException($"{GetType().Name} needs an object with a rectangle.");

    /// <summary>Switches the whole object on, for authored events.</summary>
    [AuthoredAction]
    public void Show() => Object.SetActive(true);

    [AuthoredAction]
    public void Hide() => Object.SetActive(false);

    /// <summary>False if the author put this component on an object without a rectangle. Callbacks run on such objects, too.</summary>
    protected bool HasRect([NotNullWhen(true)] out RectTransform? rect)
    {
        rect = Transform as RectTransform;
        if (rect == null) EngineLog.Error($"{GetType().Name} needs an object with a rectangle.", this);
        return rect != null;
    }
}
