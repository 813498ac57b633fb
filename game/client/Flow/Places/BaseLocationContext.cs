using AV.Q4.Client.Content;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

public enum LocationContextType
{
    HOME,
    COMBAT,
    TUTORIAL_COMBAT,
    TUTORIAL_HOME,
}

/// <summary>The interface that one kind of place needs in addition.</summary>
public interface ILocationContext
{
    Task Enter();

    void Exit();
}

public abstract class BaseLocationContext : ILocationContext
{
    private readonly List<SceneObject> m_loadedResources = [];
    private bool m_isLeft;

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    protected abstract string[] GetResourceAddresses();

    public Task Enter()
    {
        m_isLeft = false;
        return Task.WhenAll(GetResourceAddresses().Select(InstantiateResource));
    }

    public void Exit()
    {
        m_isLeft = true;
        foreach (var resource in m_loadedResources) resource.Destroy();
        m_loadedResources.Clear();
    }

    private async Task InstantiateResource(string address)
    {
        if (await resourceManager.InstantiateAsync(address) is not { } made) return;
        if (m_isLeft) made.Destroy();
        else m_loadedResources.Add(made);
    }
}

public sealed class HomeLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => [];
}

public sealed class GameplayLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => ["GameplayUI"];
}

public sealed class TutorialHomeLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => [];
}

public sealed class TutorialGameplayLocationContext : BaseLocationContext
{
    protected override string[] GetResourceAddresses() => ["GameplayUI"];
}
