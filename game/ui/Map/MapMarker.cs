using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>One place on the map.</summary>
public sealed class MapMarker : KeelBehaviour
{
    private const string UNKNOWN_ICON = "Items[Unknown]";

    [Authored] private Button m_button = null!;
    [Authored] private Image m_markerImage = null!;
    [Authored] private Sprite m_baseSprite = null!;
    [Authored] private Sprite m_lockedSprite = null!;
    [Authored] private AsyncImage? m_mapIcon;
    [Authored] private Label? m_title;
    [Authored(Meaning = "Size where the map isn't zoomed")] private float m_baseScale = 1;

    private float m_mapScale = 1;
    private bool m_updateScale = true;
    private LocationConfig m_locationConfig = null!;

    public int locationId => m_locationConfig.serverId;

    public Image? markerImage => m_markerImage;

    public Button? button => m_button;

    public IReadOnlyLocationsPassing locationsPassing => gameState.readOnlyLocationsPassing;

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void Initialize(LocationConfig config, Vector2 position)
    {
        BuildUp();
        m_locationConfig = config;
        ((RectTransform)Transform).AnchoredPosition = position;
        locationsPassing.PassingUpdated += UpdateState;
        UpdateState();
    }

    public void Select()
    {
        if (windowManager.FindWindow<MapLevelPanel>() is not { } panel) return;
        if (panel.IsOpened())
        {
            panel.CloseNow();
            return;
        }
        m_updateScale = false;
        globalMapSelection.Select(this);
        panel.OpenPanel();
    }

    /// <summary>Keeps the marker as large on the screen as it was.</summary>
    public void SetMapScale(float scale)
    {
        m_mapScale = scale;
        if (m_updateScale) Transform.LocalScale = new Vector3(m_baseScale / scale);
    }

    public void FollowMapScale() => m_updateScale = true;

    protected override void OnCreated()
    {
        Transform.LocalScale = new Vector3(m_baseScale / m_mapScale);
        m_button.Clicked.Add(Select);
    }

    protected override void OnDestroy()
    {
        if (gameState != null) locationsPassing.PassingUpdated -= UpdateState;
    }

    private void UpdateState()
    {
        m_markerImage.Sprite = serverApi.IsAvailableLocation(locationId) ? m_baseSprite : m_lockedSprite;
        m_title?.Words = m_locationConfig.GetLocalizedTitle();
        m_mapIcon?.SetSpriteAsync(m_locationConfig.globalMapIcon.Length > 0 ? m_locationConfig.globalMapIcon : UNKNOWN_ICON).Forget(this);
    }
}
