using Quarry.Engine;

namespace Ambervale.Lodestar.Patterns;

/// <summary>A component of which one lives at a time. It outlives all scene loads; a second one destroys itself.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    protected static Action? m_onInstanceReady;

    public static T? instance { get; set; }

    protected override void OnStart()
    {
        if (instance.IsAlive())
        {
            Object.Destroy();
            return;
        }
        instance = (T)this;
        var ready = m_onInstanceReady;
        m_onInstanceReady = null;
        ready?.Invoke();
        Object.Keep();
    }
}
