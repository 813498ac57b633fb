using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Makes a marker for every place that has one.</summary>
[ClassOrder(-1)]
public sealed class GlobalMapMarkersContainer : KeelBehaviour
{
    private static readonly ILog m_log = new Log<GlobalMapMarkersContainer>();

    [Authored(Meaning = "What is cloned for each kind of place")] private Dictionary<LocationType, MapMarker> m_templates = [];

    private readonly List<MapMarker> m_markers = [];

    public IReadOnlyList<MapMarker> markers => m_markers;

    public MapMarker? homeMarker => m_markers.FirstOrDefault();

    [Dependency] private IConfigStorage<RegionConfig> regionConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        foreach (var template in m_templates.Values) template.Object.SetActive(false);
        foreach (var id in regionConfigs.GetConfigs().SelectMany(r => r.locations))
        {
            if (locationConfigs.GetConfig(id) is { } location) AddMarker(location);
        }
    }

    private void AddMarker(LocationConfig location)
    {
        var position = location.globalMapPos.ToVector();
        if (position.LengthSquared() < 0.000001f)
        {
            m_log.Warning($"Marker position for location {location.id} is not assigned");
            return;
        }
        if (!m_templates.TryGetValue(location.locationType, out var template))
        {
            m_log.Error($"There is no marker for places of type {location.locationType}");
            return;
        }
        var marker = template.Object.Clone(Transform).GetComponent<MapMarker>()!;
        marker.Object.Name = location.id;
        marker.Object.SetActive(true);
        marker.Initialize(location, position);
        m_markers.Add(marker);
    }
}
