using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>Starts the default instance from a scene, with the configuration beside it. Later copies remove themselves.</summary>
public sealed class AVAnalyticsComponent : Component
{
    private static bool s_isDone;

    protected override void OnWake()
    {
        if (s_isDone)
        {
            Object.Destroy();
            return;
        }
        Object.Keep();
        AVAnalytics.Instance.Create(Object);
        if (GetComponent<AVAnalyticsConfiguration>() is { } configuration) AVAnalytics.Instance.Setup(configuration);
        s_isDone = true;
    }

    internal static void Reset() => s_isDone = false;
}
