/*
 * Gives the engine's ClassRegistry whole assemblies rather than single classes.
 */
using Quarry.Engine;

namespace Quarry.App;

/// <summary>Everything that scenes and data may name.</summary>
public static class GameClasses
{
    /// <summary>
    /// FindContent calls this on a worker thread, before it adds the first content folder.
    /// </summary>
    public static void Register()
    {
        // The type only serves to find its assembly; moved elsewhere, it would register that one
        // instead.
        ClassRegistry.Add(typeof(KeelDI.KeelContainer).Assembly);
        ClassRegistry.Add(typeof(AV.Q4.Server.TestServerConnection).Assembly);
        ClassRegistry.Add(typeof(Ambervale.Lodestar.DataRecord).Assembly);
        ClassRegistry.Add(typeof(GameClasses).Assembly);
        ClassRegistry.Add(typeof(Ambervale.Analytics.AVAnalytics).Assembly);
        ClassRegistry.Add(typeof(Ambervale.AdNetworkSDK.AdNetworkSDK).Assembly);
        ClassRegistry.Add(typeof(AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.AnimatorStateBehaviourHandler).Assembly);
    }
}
