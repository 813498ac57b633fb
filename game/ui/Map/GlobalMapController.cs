using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Reads what fingers, or the mouse and its wheel, want with the map.</summary>
public sealed class GlobalMapController : KeelBehaviour, IInputProcess, IPointerHandler
{
    private const float MIN_DISTANCE = 0.00001f;
    private const float WHEEL_STEP = 6;

    private bool m_isDragging;
    private bool m_isActive = true;
    private float m_wheel;
    private RectTransform? m_canvasRect;

    /// <summary>The map was touched.</summary>
    public event Action? ControlStarted;

    public float zoomDelta { get; private set; }

    /// <summary>In units of the canvas.</summary>
    public Vector2 swipeDelta { get; private set; }

    public PointerKinds Hears => PointerKinds.Down | PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag | PointerKinds.Scroll;

    [Dependency] private IInputRegistry inputRegistry { get; set; } = null!;

    public void SetActive(bool isActive) => m_isActive = isActive;

    public void OnPointer(in PointerEvent e)
    {
        if (e.Kind == PointerKinds.Down) ControlStarted?.Invoke();
        if (e.Kind == PointerKinds.BeginDrag) m_isDragging = true;
        if (e.Kind == PointerKinds.EndDrag) m_isDragging = false;
        if (e.Kind == PointerKinds.Scroll) m_wheel += e.Wheel * WHEEL_STEP;
    }

    public void ProcessTouches(List<Touch> touches)
    {
        (zoomDelta, swipeDelta) = (m_isActive ? m_wheel : 0, Vector2.Zero);
        m_wheel = 0;
        if (!m_isDragging || !m_isActive || !IsActiveAndEnabled || touches.Count == 0) return;
        var ratio = m_canvasRect!.Size / Screen.Size;
        if (touches.Count == 1) swipeDelta = touches[0].Delta * ratio;
        else zoomDelta = Pinch(touches, ratio);
    }

    protected override void OnCreated() => m_canvasRect = GetComponentInParent<Canvas>()!.Rect;

    protected override void OnEnable() => inputRegistry.RegisterProcess(this);

    protected override void OnDisable()
    {
        m_isDragging = false;
        inputRegistry.UnregisterProcess(this);
    }

    /// <summary>How far the fingers moved away from their middle.</summary>
    private static float Pinch(List<Touch> touches, Vector2 ratio)
    {
        var middle = Vector2.Zero;
        foreach (var touch in touches) middle += touch.Position / touches.Count;
        var spread = 0f;
        foreach (var touch in touches)
        {
            var away = touch.Position - middle;
            if (away.Length() > MIN_DISTANCE) spread += Vector2.Dot(Vector2.Normalize(away), touch.Delta * ratio);
        }
        return spread;
    }
}
