namespace AV.Q4.Client.AVMeta;

/// <summary>A moment that belongs to the story alone: as long as this is there, the hub doesn't call.</summary>
public sealed class HubSilence : KeelBehaviour
{
    [Dependency] private AVMetaModule hub { get; set; } = null!;

    protected override void OnEnable() => hub.silences.Add(this);

    protected override void OnDisable() => hub.silences.Remove(this);
}
