using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.DataModel;

/// <summary>How a piece of the avatar looks: the thing itself, and its picture.</summary>
public sealed class ItemObject : DataAsset
{
    [Authored] public string key { get; private set; } = "";

    [Authored(Meaning = "Template with an AvatarElement")] public SceneObject? object3d { get; private set; }

    [Authored] public ObjectColorSettings object3dTier1Settings { get; private set; } = new();

    [Authored] public ObjectColorSettings object3dTier2Settings { get; private set; } = new();

    [Authored(Meaning = "The picture without its two tinted tiers")] public Sprite? baseTexture { get; private set; }

    [Authored(Meaning = "The first tier, white where it is brightest")] public Sprite? tier1Texture { get; private set; }

    [Authored(Meaning = "The second tier, white where it is brightest")] public Sprite? tier2Texture { get; private set; }

    /// <summary>The data at an item's "settings" address, or none.</summary>
    public static Task<ItemObject?> GetSettings(string settings, IFetchService fetchService) =>
        AddressableScriptableLoader.LoadScriptable<ItemObject>(settings, fetchService);
}

/// <summary>The colours that a tier has as long as the player chose no others.</summary>
public sealed class ObjectColorSettings : IAuthoredRecord
{
    [Authored] public Color baseColor { get; private set; } = Color.White;

    [Authored] public Color emissionColor { get; private set; } = Color.Clear;

    [Authored] public float metallic { get; private set; }

    [Authored] public float smoothness { get; private set; }
}
