using Ambervale.Lodestar.Services.Logger;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>A call with its own request and reply. An answer that can't be read counts as none, so it is sent again.</summary>
public abstract class MetaCommand<TRequest, TResponse> : BaseMetaCommand
    where TRequest : BaseCommandRequest where TResponse : BaseCommandResponse, new()
{
    protected MetaCommand(TRequest request, string? service, string method)
    {
        this.request = request;
        this.service = service;
        this.method = method;
        requestData = request.ToDictionary();
        isBlockingCommand = true;
    }

    public TRequest request { get; private set; }

    /// <summary>Empty until the server has answered.</summary>
    public TResponse response { get; protected set; } = new();

    public override void ApplyResponse(JToken reply)
    {
        commandProcessSuccess = TryRead(reply, nameof(MetaCommand<,>), out var envelope);
        restSuccess = envelope?.success ?? false;
    }

    public override BaseMetaCommand Clone()
    {
        var copy = (MetaCommand<TRequest, TResponse>)base.Clone();
        copy.request = request.Clone();
        copy.response = response.Clone();
        return copy;
    }

    protected bool TryRead(JToken reply, string sender, out MetaResponse<TResponse>? envelope)
    {
        envelope = JsonStaticProxy.GetObjectFromJContainer<MetaResponse<TResponse>>(reply);
        response = envelope?.data ?? new TResponse();
        errorMessage = envelope == null ? $"Cant apply response of {method}" : null;
        // The reply itself may hold tokens, which no log must see.
        if (envelope == null) LogService.LogError(errorMessage!, sender);
        return envelope != null;
    }
}

/// <summary>A call that isn't sent again once it was answered, even if the answer can't be read.</summary>
public abstract class LodestarCommand<TRequest, TResponse>(TRequest request, string? service, string method)
    : MetaCommand<TRequest, TResponse>(request, service, method)
    where TRequest : BaseCommandRequest where TResponse : BaseCommandResponse, new()
{
    /// <summary>False for a success that lacks what was asked for, like a sign-in without tokens. It counts as no answer.</summary>
    protected virtual bool hasResult => true;

    public override void ApplyResponse(JToken reply)
    {
        restSuccess = TryRead(reply, $"[{nameof(LodestarCommand<,>)}]", out var envelope) && envelope!.success;
        commandProcessSuccess = hasResult || JsonStaticProxy.GetObjectFromJContainer<MetaResponse<JToken>>(reply)?.success != true;
    }
}
