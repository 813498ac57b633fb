namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>One step of a chain. A step that succeeds hands the visitor on to the next.</summary>
public interface IChainHandler<TData, TError>
{
    string handlerId { get; }

    /// <summary>Ends when the walk beyond this step has ended, too.</summary>
    Task Handle(IChainHandlerVisitor<TData, TError> visitor);

    /// <summary>Returns what it was given, so that calls can be chained.</summary>
    IChainHandler<TData, TError> SetNextHandler(IChainHandler<TData, TError> next);
}

/// <summary>Carries the data through the chain and remembers where the walk ended.</summary>
public interface IChainHandlerVisitor<TData, TError>
{
    TData data { get; }

    TError? error { get; }

    bool isVisitSuccess { get; }

    IChainHandler<TData, TError>? lastVisitedHandler { get; }

    void OnStartVisitingHandler(IChainHandler<TData, TError> handler);

    void OnEndVisitingChain(TError? error);
}

public sealed class ChainDataHandlingResult<TError>
{
    public bool m_success = true;
    public TError? m_error;
}
