using System.Numerics;
using AV.Q4.Client.Content;

namespace AV.Q4.Client.Core.Combat.Abilities;

public interface IGrenadeFactory
{
    Task<GrenadeView> InstantiateGrenade(Vector3 position, string address);
}

public sealed class GrenadeFactory : IGrenadeFactory
{
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    public async Task<GrenadeView> InstantiateGrenade(Vector3 position, string address)
    {
        var made = await resourceManager.InstantiateAsync(address, position, Quaternion.Identity);
        return made?.GetComponent<GrenadeView>() ?? throw new InvalidOperationException($"There is no GrenadeView at \"{address}\"");
    }
}
