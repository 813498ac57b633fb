/*
 * Drives the lifetime probe through three scene loads and logs the counts on the way. Scene 1
 * resolves everything and loads scene 2, which resolves again and then loads itself once more. The
 * static s_loads tells the two visits to scene 2 apart, and the second one ends in Finish.
 */
using Quarry.Engine;

namespace KeelDI.Diagnostics;

/// <summary>Makes one of everything, then leaves for the second scene.</summary>
public sealed class LifetimeProbeScene1 : Component
{
    internal const string Separator = "---------------------------------------";

    protected override void OnWake()
    {
        DILog.Log(Separator);
        DILog.Log("Scene 1 was created");
        LifetimeProbe.Check("singletones", 1);
        LifetimeProbe.Check("types", 1);
        LifetimeProbe.Check("instances", 1);
        LoadLater("LifetimeProbe2").Forget(this);
    }

    internal static async Task LoadLater(string scene)
    {
        await Wait.Seconds(2);
        DILog.Log("Loading scene " + scene);
        // Content that can't be loaded ends the probe quietly, with the current scene still in
        // place.
        if (Assets.Load<SceneContent>("Scenes/Probe/" + scene) is not { } content) return;
        // The same file makes a new scene each time.
        Assets.Release(content);
        Scenes.Replace(content.Name, content.Roots);
    }
}

/// <summary>Logs which objects were disposed with the first scene, and then which are disposed when the program ends.</summary>
public sealed class LifetimeProbeScene2 : Component
{
    /// <summary>
    /// Static, because each load makes a new component, whose own fields would begin at zero.
    /// </summary>
    private static int s_loads;

    protected override void OnWake()
    {
        DILog.Log(LifetimeProbeScene1.Separator);
        DILog.Log("Scene 2 was created");
        if (++s_loads > 1)
        {
            Finish();
            return;
        }
        LifetimeProbe.Check("singletones", 2);
        LifetimeProbe.Check("types", 2);
        LifetimeProbe.Check("instances", 2);
        try
        {
            // Success logs nothing, so a missing line about the expected exception is the sign
            // that the scene's instance outlived its scene.
            LifetimeProbe.Container.ResolveByName<InstanceCounter>(LifetimeProbe.SceneInstance);
        }
        catch (ContainerException)
        {
            DILog.Log("Got expected exception");
        }
        LifetimeProbeScene1.LoadLater("LifetimeProbe2").Forget(this);
    }

    private static void Finish()
    {
        // Resolving here would create more objects and blur the totals. The counts before and
        // after Dispose differ by what the container itself disposed of.
        LifetimeProbe.Check("singletones", 3, resolve: false);
        LifetimeProbe.Container.Dispose();
        DILog.Log("Checking are global objects disposed");
        DILog.Log($"{SingletonCounter.Describe()}; {TypeCounter.Describe()}; {InstanceCounter.Describe()}");
        DILog.Log(LifetimeProbeScene1.Separator);
        DILog.Log("The lifetime probe is over");
    }
}
