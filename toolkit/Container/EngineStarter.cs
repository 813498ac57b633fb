using Quarry.Engine;

namespace KeelDI;

internal interface IInternalContainerBuilder
{
    void CreateRootContainer();
}

/// <summary>
/// Makes the root container when the boot scene wakes and disposes it at the end. The game's boot component derives from
/// it and makes all registrations in <see cref="SetupContainer"/>.
/// </summary>
public class EngineStarter : Component, IInternalContainerBuilder
{
    private static EngineStarter? s_instance;

    private KeelContainer? m_container;

    public static EngineStarter Instance
    {
        get
        {
            if (!s_instance.IsAlive()) s_instance = Scenes.Find<EngineStarter>() ?? throw new ContainerException("EngineStarter not found");
            return s_instance;
        }
    }

    void IInternalContainerBuilder.CreateRootContainer()
    {
        m_container = CreateContainer();
        KeelBehaviour.SetRootContainer(m_container);
        KeelPlayableBehaviour.SetRootContainer(m_container);
        KeelBuilder.SetRootContainer(m_container);
        SetupContainer(m_container);
    }

    /// <summary>Forgets the root container, so that another run can begin in the same process.</summary>
    public static void Reset()
    {
        s_instance = null;
        KeelBehaviour.Reset();
        KeelPlayableBehaviour.Reset();
        KeelBuilder.Reset();
    }

    protected virtual KeelContainer CreateContainer() => new();

    protected virtual void SetupContainer(KeelContainer container) { }

    protected override void OnWake()
    {
        if (m_container == null) ((IInternalContainerBuilder)this).CreateRootContainer();
    }

    protected override void OnDestroy() => m_container?.Dispose();
}
