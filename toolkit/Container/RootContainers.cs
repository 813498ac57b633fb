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
        // The first component to wake may come before the starter: then it is the one to set everything up.
        if (root == null) ((IInternalContainerBuilder)EngineStarter.Instance).CreateRootContainer();
        return root!;
    }
}
