using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Helpers;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Core;

/// <summary>What most tests of the hub begin with.</summary>
internal static class Hub
{
    public static Model CreateModel()
    {
        GameLoop.Reset();
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        return new Model(CreateSetup());
    }

    public static SdkModelSetupData CreateSetup() => ((ModelFile)new ModelFile().GetDefaultData()).setupData;

    public static PlayerResponse Read(string json) => JsonStaticProxy.DeserializeObject<PlayerResponse>(json)!;
}
