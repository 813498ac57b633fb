namespace AV.Q4.Server.Steps;

public sealed class FinishInteractionStep : SingleStep<FinishInteractionStepConfig>
{
    public int locationId => config.locationId;

    public int objectId => config.serverId;

    public bool TryUpdate(int locationId, int serverId) => Advance(locationId == config.locationId && serverId == config.serverId);
}
