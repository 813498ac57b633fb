using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>What the player should do, in a few words beside the frame.</summary>
[ClassOrder(1110)]
public sealed class TutorialHint : KeelBehaviour
{
    private const float EDGE = 8;
    private const float LONGEST_WAY = 160;

    /// <summary>Of the key of a text that speaks of fingers; the one without it is for keys and the mouse.</summary>
    private const string TOUCH_ENDING = "_touch";

    [Authored] private UiGroup m_group = null!;
    [Authored] private Label m_text = null!;
    [Authored(Meaning = "Of the words, which come after the background")] private UiGroup m_words = null!;
    [Authored(Meaning = "The thing that the text speaks of has this frame")] private TutorialHighlight m_highlight = null!;
    [Authored(Meaning = "Free room round that thing, and at the edges of the screen")] private float m_distance = 24;

    private bool m_isShowing;
    private bool m_isForTouch;
    private Tween? m_fade;
    private LocalizedString m_lesson = new();
    private TutorialHintSettings m_settings = TutorialHintSettings.Default;
    private Vector2 m_homePlace;
    private (Rect Beside, Vector2 Size, Vector2 Center) m_place;

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    private RectTransform rect => (RectTransform)Transform;

    public void Show(TutorialHintSettings? settings, LocalizedString text)
    {
        if (text.IsEmpty) return;
        m_isShowing = true;
        m_settings = settings ?? TutorialHintSettings.Default;
        m_lesson = text;
        Object.SetActive(true);
        // Words that are still fading out would show the new text for a moment.
        m_fade?.Kill();
        m_words.Alpha = 0;
        Speak();
        m_fade = m_group.FadeTo(1, m_settings.backgroundFadeInDuration * (1 - m_group.Alpha)).InRealTime()
            .OnDone(() => m_fade = m_words.FadeTo(1, m_settings.textFadeInDuration).InRealTime());
    }

    public void Hide()
    {
        if (!m_isShowing) return;
        m_isShowing = false;
        m_fade?.Kill();
        m_fade = m_words.FadeTo(0, m_settings.textFadeOutDuration).InRealTime()
            .OnDone(() => m_fade = m_group.FadeTo(0, m_settings.backgroundFadeOutDuration).InRealTime().OnDone(() => Object.SetActive(false)));
    }

    protected override void OnCreated() => m_homePlace = rect.AnchoredPosition;

    protected override void OnLateUpdate()
    {
        if (m_isForTouch != Input.UsesTouch) Speak();
        rect.AnchoredPosition = m_homePlace + m_settings.textOffset;
        if (!cameraProvider.currentCamera.ShowsHints) Disappear();
        else if (m_highlight is { Object.ActiveInHierarchy: true, isVisible: true }) StandBeside(((RectTransform)m_highlight.Transform).WorldRect);
        // Nothing in the window there is meant, so it must not lie over any of it.
        else if (HitTest.Top(rect.WorldRect.Center)?.Rect.Canvas is { TakesKeys: true }) Disappear();
    }

    private void Disappear() => rect.Position = new Vector3(-Screen.Width, 0, 0);

    /// <summary>
    /// Above, below, left or right of the thing, wherever there is room; never
    /// over it, and over as few words and pictures as can be.
    /// </summary>
    private void StandBeside(Rect thing)
    {
        var own = rect.WorldRect;
        if (m_place.Beside != thing || m_place.Size != own.Size) m_place = (thing, own.Size, FindPlace(thing, own.Size) ?? own.Center);
        rect.Position += new Vector3(m_place.Center - own.Center, 0);
    }

    private Vector2? FindPlace(Rect thing, Vector2 size)
    {
        var shown = m_highlight.target?.Object.GetComponentInParent<TweenedWindow>()?.Object.GetComponentsInChildren<Graphic>()
            .Where(g => g is Label { Text.Length: > 0 } or Image { Sprite: not null } or TextureImage).Select(g => g.Rect.WorldRect).ToList() ?? [];
        var places = FindPlaces(thing, size).OfType<Vector2>().ToList();
        return places.Count == 0 ? null : places.MinBy(p => shown.Count(new Rect(p - size / 2, size).Overlaps));
    }

    /// <summary>Close to the thing first; then, for windows full of words, at the edge of the screen.</summary>
    private IEnumerable<Vector2?> FindPlaces(Rect thing, Vector2 size)
    {
        Vector2[] ways = [Vector2.UnitY, -Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];
        foreach (var way in ways) yield return FindPlace(thing, size, way, m_distance, 0);
        foreach (var way in ways) yield return FindPlace(thing, size, way, EDGE, LONGEST_WAY);
        var top = Screen.Height - EDGE - size.Y / 2;
        if (top - thing.Center.Y > LONGEST_WAY) yield break;
        foreach (var way in ways.AsEnumerable().Skip(2))
            yield return FindPlace(thing, size, way, m_distance, 0) is { } beside ? beside with { Y = top } : null;
    }

    /// <param name="edge">Free room at the edges of the screen.</param>
    /// <param name="further">How much farther from the thing than need be it may go to get there.</param>
    private Vector2? FindPlace(Rect thing, Vector2 size, Vector2 way, float edge, float further)
    {
        var room = Vector2.Max((Screen.Size - size) / 2 - new Vector2(edge), Vector2.Zero);
        var wanted = thing.Center + way * ((thing.Size + size) / 2 + new Vector2(m_distance + further));
        var place = Vector2.Clamp(wanted, Screen.Size / 2 - room, Screen.Size / 2 + room);
        return Vector2.Dot(wanted - place, way) <= further + 0.5f ? place : null;
    }

    private void Speak()
    {
        m_isForTouch = Input.UsesTouch;
        var key = m_lesson.Key + TOUCH_ENDING;
        m_text.Words = m_isForTouch && Localization.Has(m_lesson.Table, key) ? new LocalizedString(m_lesson.Table, key) : m_lesson;
    }
}
