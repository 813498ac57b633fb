namespace Ambervale.Lodestar.DataModel;

/// <summary>What a server's reply carries for its command.</summary>
public abstract class BaseCommandResponse : DataRecord;
