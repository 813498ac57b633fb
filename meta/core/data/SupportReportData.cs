namespace Ambervale.Lodestar.DataModel;

/// <summary>What support gets to see besides the player's own words.</summary>
public sealed class SupportReportData : DataRecord
{
    public string? hostId;
    public string? hostVersion;
    public string? metaVersion;
    public string? metaServer;
    public string? reportDate;
    public string? hostPlayerId;
    public string? metaPlayerId;
    public List<string>? lastErrors;
    public SdkModelSetupData? modelSnapshot;
}
