/*
 * Counts how many objects a container creates and disposes, for singletons, types and instances in
 * three lifetimes each. The container is built at its first use and then shared by both probe
 * scenes, which call Check with a growing round number. Check resolves the registrations of one
 * kind by name and logs that kind's totals, so comparing the rounds shows what a change of scene
 * did.
 */
namespace KeelDI.Diagnostics;

/// <summary>Counts its objects, and how often they were disposed.</summary>
public abstract class Counter<TSelf> : IDisposable where TSelf : Counter<TSelf>
{
    /// <summary>
    /// Static members of a generic class exist once for each type argument, so SingletonCounter,
    /// TypeCounter and InstanceCounter count separately. The first object of each gets the id 1.
    /// </summary>
    protected Counter() => InstanceId = ++CreatedCount;

    public static int CreatedCount { get; private set; }

    public static int DisposedCount { get; private set; }

    public int InstanceId { get; }

    public void Dispose()
    {
        // There is no guard against a second call, so an object disposed twice counts twice.
        DisposedCount++;
        GC.SuppressFinalize(this);
    }

    internal static string Describe() => $"{typeof(TSelf).Name}: {CreatedCount} created, {DisposedCount} disposed";
}

public sealed class SingletonCounter : Counter<SingletonCounter>;

public sealed class TypeCounter : Counter<TypeCounter>;

public sealed class InstanceCounter : Counter<InstanceCounter>;

/// <summary>One registration of each kind and lifetime, to watch two scenes come and go.</summary>
public static class LifetimeProbe
{
    public const string GlobalSingleton = "GlobalSingleton";
    public const string SceneSingleton = "SceneSingleton";
    public const string ExternalSingleton = "ExternalSingleton";
    public const string GlobalType = "GlobalType";
    public const string SceneType = "SceneType";
    public const string ExternalType = "ExternalType";
    public const string GlobalInstance = "GlobalInstance";
    public const string SceneInstance = "SceneInstance";
    public const string ExternalInstance = "ExternalInstance";

    /// <summary>
    /// The three InstanceCounter objects are made right here, so their count is 3 before anything
    /// is resolved. The property keeps its container even after Dispose and doesn't build another.
    /// </summary>
    public static KeelContainer Container => field ??= new KeelContainer()
        .RegisterSingleton<SingletonCounter>(GlobalSingleton)
        .RegisterSingleton<SingletonCounter>(SceneSingleton, LifeTime.Scene)
        .RegisterSingleton<SingletonCounter>(ExternalSingleton, LifeTime.External)
        .RegisterType<TypeCounter>(GlobalType)
        .RegisterType<TypeCounter>(SceneType, LifeTime.Scene)
        .RegisterType<TypeCounter>(ExternalType, LifeTime.External)
        .RegisterInstance(new InstanceCounter(), GlobalInstance)
        .RegisterInstance(new InstanceCounter(), SceneInstance, LifeTime.Scene)
        .RegisterInstance(new InstanceCounter(), ExternalInstance, LifeTime.External);

    internal static void Check(string what, int round, bool resolve = true)
    {
        DILog.Log($"Checking {what} #{round}");
        if (resolve)
        {
            // These beginnings must fit the name constants: "Scene" and "Type" give SceneType.
            foreach (var name in (string[])["Global", "Scene", "External"])
            {
                if (what == "singletones") Container.ResolveByName<SingletonCounter>(name + "Singleton");
                else if (what == "types") Container.ResolveByName<TypeCounter>(name + "Type");
                else if (round == 1) Container.ResolveByName<InstanceCounter>(name + "Instance");
            }
        }
        DILog.Log(what switch
        {
            "singletones" => SingletonCounter.Describe(),
            "types" => TypeCounter.Describe(),
            _ => InstanceCounter.Describe(),
        });
    }
}
