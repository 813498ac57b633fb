using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Everything by which lessons point at things.</summary>
public interface ITutorialVisuals
{
    TutorialHighlight highlight { get; }

    TutorialHighlight3D highlight3D { get; }

    TutorialHint hint { get; }

    TutorialIcon icon { get; }

    TutorialTargetDirectionHelper direction { get; }

    /// <summary>Lets only touches on the target through; without one, none at all.</summary>
    void SetMask(bool isOn, RectTransform? target);

    void HideAll();
}

public sealed class TutorialVisuals : Component, ITutorialVisuals
{
    [Authored] public TutorialHighlight highlight { get; private set; } = null!;

    [Authored] public TutorialHighlight3D highlight3D { get; private set; } = null!;

    [Authored] public TutorialHint hint { get; private set; } = null!;

    [Authored] public TutorialIcon icon { get; private set; } = null!;

    [Authored] public TutorialTargetDirectionHelper direction { get; private set; } = null!;

    [Authored] private InteractionMask m_interactionMask = null!;

    public void SetMask(bool isOn, RectTransform? target)
    {
        m_interactionMask.SetTarget(target);
        if (isOn) m_interactionMask.Enable();
        else m_interactionMask.Disable();
    }

    public void HideAll()
    {
        highlight.Object.SetActive(false);
        highlight3D.Object.SetActive(false);
        hint.Object.SetActive(false);
        icon.Hide();
        direction.Hide();
        SetMask(false, null);
    }

    protected override void OnStart() => HideAll();
}

/// <summary>A frame round what matters now. It comes with a swing, breathes, and fades.</summary>
[ClassOrder(1100)]
public abstract class BaseTutorialHighlight : KeelBehaviour
{
    private const float ENTER_SECONDS = 0.35f;
    private const float LOOP_SECONDS = 1.1f;
    private const float EXIT_SECONDS = 0.2f;

    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Breathes")] private Transform m_frame = null!;

    protected Vector3 m_offset { get; private set; }

    private Transform? m_parent;
    private double m_since;

    protected RectTransform rect => (RectTransform)Transform;

    /// <summary>Gets ready without being seen.</summary>
    public void Prepare(Transform parent, Vector3 offset) => (m_parent, m_offset) = (parent, offset);

    public void Show(Transform parent, Vector3 offset)
    {
        Prepare(parent, offset);
        m_since = Time.RealNow;
        Object.SetActive(true);
        Follow();
    }

    public void Hide()
    {
        if (m_parent == null) return;
        m_parent = null;
        m_since = Time.RealNow;
    }

    public Transform? target => m_parent;

    /// <summary>Round something now that the player can see.</summary>
    public bool isVisible { get; private set; }

    /// <summary>Where it would be, and nothing lies over it.</summary>
    protected abstract bool CanSee(Transform target);

    protected abstract void ApplyTransform(Transform target);

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        var elapsed = (float)(Time.RealNow - m_since);
        if (m_parent == null)
        {
            isVisible = false;
            m_group.Alpha = 1 - elapsed / EXIT_SECONDS;
            if (elapsed > EXIT_SECONDS) Object.SetActive(false);
            return;
        }
        if (!m_parent.IsAlive())
        {
            Hide();
            return;
        }
        isVisible = CanSee(m_parent);
        if (!isVisible)
        {
            m_group.Alpha = 0;
            // It comes with its swing again.
            m_since = Time.RealNow;
            return;
        }
        ApplyTransform(m_parent);
        m_group.Alpha = Math.Min(1, elapsed / ENTER_SECONDS);
        var swing = 0.35f * MathF.Max(0, 1 - elapsed / ENTER_SECONDS);
        m_frame.LocalScale = new Vector3(1 + swing + 0.03f * (1 + MathF.Sin(elapsed * 2 * MathF.PI / LOOP_SECONDS)));
    }
}

/// <summary>Round something on the screen.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight : BaseTutorialHighlight
{
    private RectTransform? m_followed;

    /// <summary>Goes over to something else without a new start.</summary>
    public void Follow(RectTransform target)
    {
        if (m_followed == target && Object.ActiveInHierarchy) return;
        m_followed = target;
        Show(target, Vector3.Zero);
    }

    protected override bool CanSee(Transform target)
    {
        if (target is not RectTransform { Object.ActiveInHierarchy: true } over) return false;
        // What lies above it within its own window belongs to it.
        return HitTest.Top(over.WorldRect.Center) is not { } top || top.GetComponentInParent<TweenedWindow>() == over.Object.GetComponentInParent<TweenedWindow>();
    }

    protected override void ApplyTransform(Transform target)
    {
        var area = ((RectTransform)target).WorldRect;
        rect.Position = new Vector3(area.Center, 0) + m_offset;
        rect.SizeOffset = area.Size;
    }
}

/// <summary>Round something in the world.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight3D : BaseTutorialHighlight
{
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override bool CanSee(Transform target) => windowManager.GetTopmostOpenedFullscreenWindow() == null;

    protected override void ApplyTransform(Transform target)
    {
        var place = cameraProvider.currentCamera.WorldToScreen(target.Position + m_offset);
        rect.Position = place.Z > 0 ? new Vector3(place.X, place.Y, 0) : new Vector3(-1000, 0, 0);
    }
}

/// <summary>What the player should do, in a few words beside the frame.</summary>
[ClassOrder(1110)]
public sealed class TutorialHint : KeelBehaviour
{
    private const float FADE_SECONDS = 0.25f;

    /// <summary>Of the key of a text that speaks of fingers; the one without it is for keys and the mouse.</summary>
    private const string TOUCH_ENDING = "_touch";

    [Authored] private UiGroup m_group = null!;
    [Authored] private Label m_text = null!;
    [Authored(Meaning = "The thing that the text speaks of has this frame")] private TutorialHighlight m_highlight = null!;
    [Authored(Meaning = "Free room round that thing, and at the edges of the screen")] private float m_distance = 24;

    private bool m_isShowing;
    private bool m_isForTouch;
    private LocalizedString m_lesson = new();
    private Vector2 m_homePlace;
    private (Rect Beside, Vector2 Size, Vector2 Center) m_place;

    private RectTransform rect => (RectTransform)Transform;

    public void Show(LocalizedString text)
    {
        if (text.IsEmpty) return;
        m_isShowing = true;
        m_lesson = text;
        Object.SetActive(true);
        Speak();
        m_group.FadeTo(1, FADE_SECONDS).InRealTime();
    }

    public void Hide()
    {
        if (!m_isShowing) return;
        m_isShowing = false;
        m_group.FadeTo(0, FADE_SECONDS).InRealTime().OnDone(() =>
        {
            if (!m_isShowing) Object.SetActive(false);
        });
    }

    protected override void OnCreated() => m_homePlace = rect.AnchoredPosition;

    protected override void OnLateUpdate()
    {
        if (m_isForTouch != Input.UsesTouch) Speak();
        rect.AnchoredPosition = m_homePlace;
        if (m_highlight is { Object.ActiveInHierarchy: true, isVisible: true }) StandBeside(((RectTransform)m_highlight.Transform).WorldRect);
        // Nothing in the window there is meant, so it must not lie over any of it.
        else if (HitTest.Top(rect.WorldRect.Center)?.Rect.Canvas is { TakesKeys: true }) rect.Position = new Vector3(-Screen.Width, 0, 0);
    }

    /// <summary>Above, below, left or right of the thing, wherever there is room; never over it, and over as few words and pictures as can be.</summary>
    private void StandBeside(Rect thing)
    {
        var own = rect.WorldRect;
        if (m_place.Beside != thing || m_place.Size != own.Size) m_place = (thing, own.Size, FindPlace(thing, own.Size) ?? own.Center);
        rect.Position += new Vector3(m_place.Center - own.Center, 0);
    }

    private Vector2? FindPlace(Rect thing, Vector2 size)
    {
        var shown = m_highlight.target?.Object.GetComponentInParent<TweenedWindow>()?.Object.GetComponentsInChildren<Graphic>()
            .Where(g => g is Label { Text.Length: > 0 } or Image { Sprite: not null }).Select(g => g.Rect.WorldRect).ToList() ?? [];
        var away = (thing.Size + size) / 2 + new Vector2(m_distance);
        var room = Vector2.Max((Screen.Size - size) / 2 - new Vector2(m_distance), Vector2.Zero);
        Vector2[] ways = [Vector2.UnitY, -Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];
        var places = ways.Select(way => (Way: way, Middle: thing.Center + way * away))
            .Select(p => (p.Way, p.Middle, Within: Vector2.Clamp(p.Middle, Screen.Size / 2 - room, Screen.Size / 2 + room)))
            .Where(p => Vector2.Dot(p.Middle - p.Within, p.Way) <= 0.5f)
            .Select(p => p.Within).ToList();
        return places.Count == 0 ? null : places.MinBy(p => shown.Count(new Rect(p - size / 2, size).Overlaps));
    }

    private void Speak()
    {
        m_isForTouch = Input.UsesTouch;
        var key = m_lesson.Key + TOUCH_ENDING;
        m_text.Words = m_isForTouch && Localization.Has(m_lesson.Table, key) ? new LocalizedString(m_lesson.Table, key) : m_lesson;
    }
}

/// <summary>A sign over something in the world.</summary>
[ClassOrder(1100)]
public sealed class TutorialIcon : KeelBehaviour
{
    [Authored] private Image m_image = null!;

    private Transform? m_target;

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void Show(Sprite? picture, Transform target)
    {
        m_target = target;
        m_image.Sprite = picture;
        Object.SetActive(picture != null);
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        var place = cameraProvider.currentCamera.WorldToScreen(m_target.Position);
        Transform.Position = new Vector3(place.X, place.Y, 0);
    }
}

/// <summary>An arrow on the ground round the player that points to where he should go.</summary>
[ClassOrder(1100)]
public sealed class TutorialTargetDirectionHelper : KeelBehaviour
{
    [Authored(Meaning = "Nearer than this it is of no use")] private float m_minVisibleDistance = 1;
    [Authored] private SceneObject m_arrowView = null!;

    private Transform? m_target;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetTarget(Transform target) => m_target = target;

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        var way = m_target.Position - playerCharacter.pos;
        var isFar = way.LengthSquared() >= m_minVisibleDistance * m_minVisibleDistance;
        m_arrowView.SetActive(isFar);
        if (!isFar) return;
        Transform.Position = playerCharacter.pos;
        Transform.Rotation = Rotations.Look(new Vector3(way.X, 0, way.Z), Vector3.UnitY);
    }
}
