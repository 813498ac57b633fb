namespace KeelDI;

internal static class RootContainers
{
    public static void Set(ref KeelContainer? root, KeelContainer container)
    {
        if (root != null) throw new ContainerException("Root container already set");
        root = container;
    }

    public static KeelContainer Ensure(ref KeelContainer? root)
    {
        // If a component wakes before the starter does, the container is made now.
        if (root == null) ((IInternalContainerBuilder)EngineStarter.Instance).CreateRootContainer();
        return root!;
    }
}
