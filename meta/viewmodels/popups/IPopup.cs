namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Stands on a popup's window, and is told what to show before that opens; so before it wakes for the first time, too.</summary>
public interface IPopup
{
    void Init();
}

/// <inheritdoc cref="IPopup"/>
public interface IPopup<in T>
{
    void Init(T data);
}

/// <inheritdoc cref="IPopup"/>
public interface IPopup<in T1, in T2>
{
    void Init(T1 first, T2 second);
}

/// <summary>A popup whose window opens only when it has everything that it shows.</summary>
public interface IAwaitedPopup<in T>
{
    Task Init(T data);
}
