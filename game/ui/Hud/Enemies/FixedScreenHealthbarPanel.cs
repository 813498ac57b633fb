using System.Globalization;
using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Ui;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.UI;

/// <summary>The bar of a boss, with a mark where each of his stages begins.</summary>
public sealed class FixedScreenHealthbarPanel : KeelBehaviour
{
    private const float FADED = 0.35f;
    private const float BOSS_HEIGHT = 2.6f;

    [Authored] private SegmentedHealthbar? m_healthbar;
    [Authored] private Label? m_healthTextValue;
    [Authored(Meaning = "The boss's name")] private Label? m_title;
    [Authored(Meaning = "Cloned for every stage but the first")] private SceneObject? m_stageMarker;

    [Authored(Meaning = "Fades while the boss stands behind it")] private UiGroup? m_group;

    private readonly List<SceneObject> m_stageMarkers = [];
    private IEnemyCombatCharacter? m_currentCharacter;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private CameraComponent mainCamera { get; set; } = null!;

    public void Show(IEnemyCombatCharacter character)
    {
        ForgetCharacter();
        m_currentCharacter = character;
        character.health.Dead += OnDead;
        character.health.HealthChanged += OnHealthChanged;
        Object.SetActive(true);
        m_healthbar?.AttachToCharacter(character);
        m_title?.Words = LocalizationExtensions.CreateString(LocalizationExtensions.ENEMIES_TABLE, character.config.localizedTitle);
        ShowStages(character.config);
        OnHealthChanged(0);
    }

    public void Hide()
    {
        m_healthbar?.Detach();
        Object.SetActive(false);
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_healthbar);
        signalBus.Subscribe<BeforeLocationUnload>(Hide);
    }

    protected override void OnStart()
    {
        m_stageMarker?.SetActive(false);
        if (m_currentCharacter == null) Hide();
    }

    protected override void OnUpdate()
    {
        if (m_group == null || !m_currentCharacter.IsAlive()) return;
        m_group.Alpha = Scalars.MoveTowards(m_group.Alpha, IsBehind(m_currentCharacter.pos) ? FADED : 1, Time.Delta * 3);
    }

    protected override void OnDestroy()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(Hide);
        ForgetCharacter();
    }

    /// <summary>Whether any of a boss who stands there would be hidden.</summary>
    private bool IsBehind(Vector3 feet)
    {
        var (low, high) = (mainCamera.WorldToScreen(feet), mainCamera.WorldToScreen(feet + Vector3.UnitY * BOSS_HEIGHT));
        var area = ((RectTransform)Transform).WorldRect;
        var wide = (high.Y - low.Y) * 0.4f;
        return low.Z > 0 && high.Y > area.Y && low.Y < area.Y + area.Height && low.X + wide > area.X && low.X - wide < area.X + area.Width;
    }

    private void ShowStages(CharacterConfig config)
    {
        foreach (var marker in m_stageMarkers) marker.Destroy();
        m_stageMarkers.Clear();
        if (m_stageMarker == null || m_healthbar == null) return;
        var width = ((RectTransform)m_healthbar.Transform).Width;
        foreach (var stage in (config.stages ?? []).Skip(1))
        {
            var marker = m_stageMarker.Clone(m_stageMarker.Transform.Parent);
            marker.SetActive(true);
            marker.Transform.LocalPosition = new Vector3(width * stage.minHealth - width * 0.5f, 0, 0);
            m_stageMarkers.Add(marker);
        }
    }

    private void OnHealthChanged(int change)
    {
        if (m_currentCharacter is { health: { } health })
        {
            m_healthTextValue?.Text = string.Create(CultureInfo.InvariantCulture, $"{health.health}/{health.maxHealth}");
        }
    }

    private void OnDead()
    {
        ForgetCharacter();
        Hide();
    }

    private void ForgetCharacter()
    {
        if (m_currentCharacter.IsAlive())
        {
            m_currentCharacter.health.Dead -= OnDead;
            m_currentCharacter.health.HealthChanged -= OnHealthChanged;
        }
        m_currentCharacter = null;
    }
}
