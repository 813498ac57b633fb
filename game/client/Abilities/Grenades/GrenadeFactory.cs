using System.Numerics;
using AV.Q4.Client.Content;

namespace AV.Q4.Client.Core.Combat.Abilities;

public interface IGrenadeFactory
{
    Task<GrenadeView> InstantiateGrenade(Vector3 position);
}

public sealed class GrenadeFactory : IGrenadeFactory
{
    private const string ADDRESS = "Grenade";

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    public async Task<GrenadeView> InstantiateGrenade(Vector3 position)
    {
        var made = await resourceManager.InstantiateAsync(ADDRESS, position, Quaternion.Identity);
        return made?.GetComponent<GrenadeView>() ?? throw new InvalidOperationException("There is no grenade in the content");
    }
}
