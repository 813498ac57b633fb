/*
 * Links the steps of a chain: each runs its own HandleData on the visitor's data and then awaits
 * the next, so the first step's task lasts for the whole walk.
 */
namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>Does its own step, then the rest of the chain. The first failure ends the walk.</summary>
public abstract class BaseChainHandler<TData, TError> : IChainHandler<TData, TError>
{
    private IChainHandler<TData, TError>? m_nextHandler;

    public abstract string handlerId { get; }

    public async Task Handle(IChainHandlerVisitor<TData, TError> visitor)
    {
        visitor.OnStartVisitingHandler(this);
        var result = await HandleData(visitor.data);
        // A failed step must set m_error, because InitialisationVisitor takes a null error for
        // success.
        if (!result.m_success) visitor.OnEndVisitingChain(result.m_error);
        else if (m_nextHandler != null) await m_nextHandler.Handle(visitor);
        else visitor.OnEndVisitingChain(default);
    }

    public IChainHandler<TData, TError> SetNextHandler(IChainHandler<TData, TError> next) => m_nextHandler = next;

    protected abstract Task<ChainDataHandlingResult<TError>> HandleData(TData data);
}
