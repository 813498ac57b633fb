namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>What a command says to the server.</summary>
public abstract class BaseCommandRequest : DataRecord
{
    public abstract Dictionary<string, object?> ToDictionary();
}

public sealed class EmptyRequest : BaseCommandRequest
{
    public override Dictionary<string, object?> ToDictionary() => [];
}

/// <summary>The usual form: one record under "data".</summary>
public sealed class DataRequest<TData>(TData data) : BaseCommandRequest where TData : DataRecord
{
    public TData data = data;

    public override Dictionary<string, object?> ToDictionary() => new() { ["data"] = data };
}
