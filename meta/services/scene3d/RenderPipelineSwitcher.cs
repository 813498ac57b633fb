using Ambervale.Lodestar.Helpers.Loaders;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

public enum PipelineContext
{
    HOST,
    META,
}

public interface IRenderPipelineSwitcher
{
    void SwitchPipeline(PipelineContext context);
}

/// <summary>
/// Gives the hub's 3D scene air and light of its own instead of the host's haze: the latest atmosphere is the one that counts.
/// </summary>
public sealed class RenderPipelineSwitcher : IRenderPipelineSwitcher
{
    private readonly SceneObject? m_metaAsset = ResourcesPrefabsLoader.LoadResource<SceneObject>("RenderPipelineAssets/MetaRenderPipelineAsset");
    private SceneObject? m_inUse;

    public void SwitchPipeline(PipelineContext context)
    {
        m_inUse.OrNull()?.Destroy();
        m_inUse = context == PipelineContext.META ? m_metaAsset?.Clone() : null;
    }
}
