using System.Collections;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

/// <summary>Runs the SDK's routines, which belong to no scene. The first step runs inside the call that starts them.</summary>
public static class StaticCoroutine
{
    public static Routine StartCoroutine(IEnumerator routine)
    {
        EngineLog.Info($"Start coroutine {routine}");
        return Routines.Start(routine);
    }

    public static void StopCoroutine(Routine routine) => routine.Stop();

    /// <summary>Calls a listener at once, without letting its failure into the SDK.</summary>
    internal static void Deliver(Action call) => StartCoroutine(Once(call));

    private static IEnumerator Once(Action call)
    {
        call();
        yield break;
    }
}
