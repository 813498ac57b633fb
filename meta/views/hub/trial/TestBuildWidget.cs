using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A tool for testers. In every other program than the hub's test build it takes its object away.</summary>
public abstract class TestBuildWidget : Component
{
    protected sealed override void OnWake()
    {
        if (ExternalLibrariesConstants.isTestApp) Begin();
        else Object.Destroy();
    }

    protected abstract void Begin();
}
