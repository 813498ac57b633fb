using Quarry.Engine;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>Has two looks, and the game state knows which.</summary>
public sealed class MutableObjectView : KeelBehaviour, IRuntimeLocationObject, IRestorableLocationObject
{
    private static readonly ILog m_log = new Log<MutableObjectView>();

    [Authored] private SceneObject? m_originalObject;
    [Authored] private SceneObject? m_mutatedObject;

    public IReadOnlyMutableObject? model { get; private set; }

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetMutableObject(serverId, out var found))
        {
            m_log.Error($"Can't find mutable object #{serverId}", this);
            return;
        }
        model = found;
        Show();
        model!.StateUpdated += Show;
    }

    public void RestoreDefaults(int serverId) => serverApi.ResetMutableObjectState(serverId);

    protected override void OnDestroy()
    {
        if (model != null) model.StateUpdated -= Show;
    }

    private void Show()
    {
        m_originalObject?.SetActive(!model!.isMutated);
        m_mutatedObject?.SetActive(model!.isMutated);
    }
}
