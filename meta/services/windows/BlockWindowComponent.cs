using Quarry.Engine;

namespace Ambervale.Lodestar.Services.ScreenService.Components;

/// <summary>Keeps fingers off while windows come and go.</summary>
public sealed class BlockWindowComponent : Component
{
    [Authored(Meaning = "Covers what must not be touched")] private SceneObject m_blockObject = null!;
    [Authored] private List<BaseWindow> m_windows = [];

    protected override void OnWake()
    {
        foreach (var window in m_windows)
        {
            window.openStarted.Add(Block);
            window.closeStarted.Add(Block);
            window.openFinished.Add(Release);
            window.closeFinished.Add(Release);
        }
    }

    /// <summary>A window that goes with everything around it may never tell of its end.</summary>
    protected override void OnDisable() => Release();

    private void Block() => m_blockObject.SetActive(true);

    private void Release() => m_blockObject.SetActive(false);
}
