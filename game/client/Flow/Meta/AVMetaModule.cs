namespace AV.Q4.Client.AVMeta;

/// <summary>The game's side of the hub.</summary>
[StandIn]
public sealed class AVMetaModule
{
    public void Init() { }
}
