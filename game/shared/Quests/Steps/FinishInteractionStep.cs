namespace AV.Q4.Server.Steps;

public sealed class FinishInteractionStep : SingleStep<FinishInteractionStepConfig>
{
    public bool TryUpdate(int locationId, int serverId) => Advance(locationId == config.locationId && serverId == config.serverId);
}
