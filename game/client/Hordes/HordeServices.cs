using AV.Q4.Client.Core.Animation.Instances;
using AV.Q4.Client.Core.Animation.Instances.Culling;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;

namespace AV.Q4.Client.Core.Combat.Horde;

/// <summary>What a fight against a horde needs beyond that against enemies.</summary>
public static class HordeServices
{
    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<HordeModeManager>();
        container.RegisterSingleton<TexturesContainer>();
        container.RegisterSceneObject<BakedAnimLoader>(LifeTime.Global);
        container.RegisterSceneObject<BakedAnimSystem>(LifeTime.Global);
        container.RegisterType<InstancedCulling>(LifeTime.Scene);
    }
}
