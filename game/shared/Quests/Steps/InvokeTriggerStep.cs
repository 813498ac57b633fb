namespace AV.Q4.Server.Steps;

public sealed class InvokeTriggerStep : SingleStep<InvokeTriggerStepConfig>
{
    public int locationId => config.locationId;

    public bool TryUpdate(int locationId, int serverId) => Advance(locationId == config.locationId && serverId == config.serverId);
}
