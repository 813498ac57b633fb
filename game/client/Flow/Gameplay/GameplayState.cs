/*
 * Gives the modes of play their window manager and helpers that leave a window alone if it is
 * already as wanted.
 */
namespace AV.Q4.Client.Gameplay;

public abstract class GameplayState : IGameplayState
{
    [Dependency] protected IWindowManager windowManager { get; private set; } = null!;

    public virtual void Init() { }

    public abstract void Enter();

    public abstract void Exit();

    protected static void Open(IWindow? window) => window.OpenIfClosed();

    protected static void Close(IWindow? window) => window.CloseIfOpen();
}
