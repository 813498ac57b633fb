using System.Globalization;
using System.Numerics;
using AV.Q4.Client.Content;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// One special ability: a tap uses it, a drag aims it, so does holding its key, and letting go over the cancel zone drops
/// it. It only shows and tells; whoever binds it decides and feeds it the cooldown.
/// </summary>
public sealed class AbilityButton : KeelBehaviour
{
    private const float DISPLACEMENT_DRAG_CORNER = 200;

    /// <summary>A tap on a key is shorter.</summary>
    private const float HOLD_SECONDS = 0.2f;

    /// <summary>The picture's opacity while seconds stand on it.</summary>
    private const float UNDER_TEXT = 0.2f;
    private const string REFUSAL_SOUND = "event:/UI/Deny";

    /// <summary>Shown until the ability begins, since another action may have to end first.</summary>
    private const string WAITING = "···";

    [Authored] private Image m_iconImage = null!;
    [Authored(Meaning = "Full while the ability has just been used")] private Image? m_cooldownImage;
    [Authored] private Label? m_cooldownText;
    [Authored(Meaning = "Says what it does")] private Label? m_title;

    private readonly List<Graphic> m_raycastResults = [];
    private IAbilityConfig? m_abilityConfig;
    private Vector2 m_buttonPosition;
    private LoadedSprite? m_normalSprite;
    private LoadedSprite? m_disabledSprite;
    private bool m_isDragging;
    private bool m_isKeyHeld;

    /// <summary>The key or finger that aimed is still down, and means nothing any more.</summary>
    private bool m_isDropped;
    private float m_heldSeconds;
    private bool m_looksUsed;

    /// <summary>The ability was pressed, but no cooldown began, for example because no enemy was near.</summary>
    private bool m_hasComeToNothing;
    private bool m_isInUse;

    public event Action<IAbilityConfig>? Use;
    public event Action<IAbilityConfig>? Prepare;
    public event Action? CancelPrepare;

    /// <summary>0.5 on each axis is the button itself.</summary>
    public event Action<Vector2>? Dragging;

    /// <summary>No more once a hit has spoilt his aim, though the key or the finger is still down.</summary>
    public bool isAiming => m_isDragging && m_isInUse;

    [Dependency] private ITouchProvider touchProvider { get; set; } = null!;
    [Dependency] private SpriteLoader spriteLoader { get; set; } = null!;

    private Button button => field ??= GetComponent<Button>()!;

    private PointerTrigger trigger => field ??= GetComponent<PointerTrigger>() ?? Object.AddComponent<PointerTrigger>();

    private bool isReady => Scalars.Approximately(m_cooldownImage?.FillAmount ?? 0, 0);

    /// <summary>Shows itself once both icons are there.</summary>
    public void Initialize(IAbilityConfig config)
    {
        if (m_abilityConfig == config) return;
        if (m_abilityConfig != null) Release();
        BuildUp();
        m_abilityConfig = config;
        m_title?.Words = config.prepared
            ? new LocalizedString(LocalizationExtensions.UI_TABLE, "button_aim", config.GetLocalizedTitle()) : config.GetLocalizedTitle();
        InitializeAsync(config).Forget(this);
    }

    public void Release()
    {
        m_iconImage.Sprite = null;
        m_normalSprite?.Release();
        m_disabledSprite?.Release();
        m_abilityConfig = null;
        StopAiming();
        Object.SetActive(false);
        button.Clicked.Remove(OnClick);
        trigger.Remove(PointerKinds.BeginDrag, OnBeginDrag);
        trigger.Remove(PointerKinds.EndDrag, OnEndDrag);
    }

    /// <summary>Nothing is thrown, also when the key or finger is lifted.</summary>
    public void DropAim()
    {
        m_isDropped = m_isDragging;
        StopAiming();
    }

    /// <summary>Told in every frame.</summary>
    /// <param name="value">The part of the cooldown that is left.</param>
    /// <param name="isInUse">It waits for its turn or is being carried out, which may yet come to nothing.</param>
    public void SetCooldown(float value, bool isInUse)
    {
        m_isInUse = isInUse;
        if (m_abilityConfig == null || m_cooldownImage == null) return;
        if (!Scalars.Approximately(value, m_cooldownImage.FillAmount))
        {
            m_cooldownImage.FillAmount = value;
            ShowUsed(((int)(Math.Clamp(value, 0, 1) * m_abilityConfig.cooldown)).ToString(CultureInfo.InvariantCulture));
            m_hasComeToNothing = false;
        }
        if (!m_looksUsed || !isReady || isInUse) return;
        if (m_hasComeToNothing) SoundEvents.Play(REFUSAL_SOUND, Vector3.Zero);
        ShowReady();
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_cooldownImage);
    }

    protected override void OnUpdate()
    {
        HearKey();
        if (!m_isDragging || (touchProvider.touches.Count == 0 && !m_isKeyHeld)) return;
        var at = m_isKeyHeld ? Input.PointerPosition : touchProvider.touches[0].Position;
        var fromCorner = at - m_buttonPosition + new Vector2(DISPLACEMENT_DRAG_CORNER);
        Dragging?.Invoke(Vector2.Clamp(fromCorner / (2 * DISPLACEMENT_DRAG_CORNER), Vector2.Zero, Vector2.One));
    }

    protected override void OnDestroy()
    {
        m_normalSprite?.Release();
        m_disabledSprite?.Release();
    }

    private async Task InitializeAsync(IAbilityConfig config)
    {
        m_normalSprite ??= new LoadedSprite(spriteLoader);
        m_disabledSprite ??= new LoadedSprite(spriteLoader);
        var areWanted = await Task.WhenAll(m_normalSprite.Load(config.icon), m_disabledSprite.Load(config.disableIcon));
        // While the icons were loading, the button was released or given another ability.
        if (!areWanted.All(w => w) || m_abilityConfig != config) return;
        m_iconImage.Sprite = m_normalSprite.Sprite;
        Object.SetActive(true);
        button.Clicked.Add(OnClick);
        if (!config.prepared) return;
        trigger.Add(PointerKinds.BeginDrag, OnBeginDrag);
        trigger.Add(PointerKinds.EndDrag, OnEndDrag);
    }

    private void HearKey()
    {
        // A window has opened while the key was held: the player hasn't released it, so nothing is thrown.
        if (m_isKeyHeld && !button.IsPressed) StopAiming();
        // A held key aims after a moment; a finger on the button aims by dragging. The mouse may shoot at the same time, so only touches
        // on the button matter.
        var isKey = button.IsPressed && !Input.Touches.Any(t => button.Rect.WorldRect.Contains(t.Position));
        m_heldSeconds = isKey ? m_heldSeconds + Time.UnscaledDelta : 0;
        if (!button.IsPressed) m_isDropped = false;
        if (m_heldSeconds < HOLD_SECONDS || m_isDragging || m_isDropped || m_abilityConfig is not { prepared: true }) return;
        BeginAiming();
        m_isKeyHeld = m_isDragging;
    }

    private void OnClick()
    {
        if (m_isDropped) return;
        if (m_isKeyHeld)
        {
            EndAiming(Input.PointerPosition);
            return;
        }
        if (!isReady || m_abilityConfig == null) return;
        if (m_abilityConfig.prepared) Prepare?.Invoke(m_abilityConfig);
        UseNow(m_abilityConfig);
    }

    private void OnBeginDrag(PointerEvent e) => BeginAiming();

    private void OnEndDrag(PointerEvent e) => EndAiming(e.Position);

    private void BeginAiming()
    {
        if (!isReady || m_abilityConfig == null) return;
        Prepare?.Invoke(m_abilityConfig);
        m_buttonPosition = ((RectTransform)Transform).WorldRect.Center;
        m_isDragging = true;
    }

    private void EndAiming(Vector2 position)
    {
        if (!m_isDragging || m_abilityConfig == null) return;
        m_isDragging = m_isKeyHeld = false;
        m_raycastResults.Clear();
        HitTest.At(position, m_raycastResults);
        if (m_raycastResults.Exists(hit => hit.GetComponent<CancelAbilityPrepareIndicator>() != null)) CancelPrepare?.Invoke();
        else UseNow(m_abilityConfig);
    }

    /// <summary>Ends aiming when the button loses its touch or key, or the player would aim for ever.</summary>
    private void StopAiming()
    {
        if (!m_isDragging) return;
        m_isDragging = m_isKeyHeld = false;
        CancelPrepare?.Invoke();
    }

    private void ShowReady()
    {
        m_looksUsed = false;
        m_iconImage.Sprite = m_normalSprite?.Sprite;
        m_iconImage.Color = m_iconImage.Color.WithAlpha(1);
        m_cooldownText?.Object.SetActive(false);
    }

    private void UseNow(IAbilityConfig config)
    {
        Use?.Invoke(config);
        m_hasComeToNothing = true;
        ShowUsed(WAITING);
    }

    private void ShowUsed(string text)
    {
        m_looksUsed = true;
        m_iconImage.Sprite = m_disabledSprite?.Sprite;
        if (m_cooldownText == null) return;
        m_cooldownText.Text = text;
        m_cooldownText.Object.SetActive(true);
        m_iconImage.Color = m_iconImage.Color.WithAlpha(UNDER_TEXT);
    }
}

/// <summary>Marks where an aimed ability is dropped.</summary>
public sealed class CancelAbilityPrepareIndicator : Component;

/// <summary>Shows something, such as the cancel zone, while one of the abilities is being aimed.</summary>
public sealed class AimingHint : Component
{
    [Authored] private List<AbilityButton> m_abilityButtons = [];
    [Authored] private SceneObject? m_shown;

    [AuthoredAction]
    public void DropAim() => m_abilityButtons.ForEach(b => b.DropAim());

    protected override void OnUpdate() => m_shown?.SetActive(m_abilityButtons.Exists(b => b.isAiming));
}
