using R3;

namespace Quarry.Engine.Reactive;

/// <summary>
/// Something to be done by whoever subscribes: all of them, in the order in which they came, before
/// <see cref="Execute"/> returns. Later subscribers hear nothing of earlier calls.
/// </summary>
public sealed class Command<T> : Observable<T>, IDisposable
{
    private readonly Subject<T> m_calls = new();

    public void Execute(T value) => m_calls.OnNext(value);

    public void Dispose() => m_calls.Dispose();

    protected override IDisposable SubscribeCore(Observer<T> observer) => m_calls.Subscribe(observer.Wrap());
}

/// <summary>A command that needs no value.</summary>
public sealed class Command : Observable<Unit>, IDisposable
{
    private readonly Subject<Unit> m_calls = new();

    public void Execute() => m_calls.OnNext(Unit.Default);

    public void Dispose() => m_calls.Dispose();

    protected override IDisposable SubscribeCore(Observer<Unit> observer) => m_calls.Subscribe(observer.Wrap());
}
