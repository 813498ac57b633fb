using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.DataModel;

/// <summary>How a piece of the avatar looks: the thing itself, and its picture.</summary>
public sealed class ItemObject : DataAsset
{
    private readonly Dictionary<(Color, Color), Sprite> m_pictures = [];

    [Authored] public string key { get; private set; } = "";

    [Authored(Meaning = "Template with an AvatarElement")] public SceneObject? object3d { get; private set; }

    [Authored] public ObjectColorSettings object3dTier1Settings { get; private set; } = new();

    [Authored] public ObjectColorSettings object3dTier2Settings { get; private set; } = new();

    [Authored(Meaning = "The picture without its two tinted tiers")] public Sprite? baseTexture { get; private set; }

    [Authored(Meaning = "The first tier, white where it is brightest")] public Sprite? tier1Texture { get; private set; }

    [Authored(Meaning = "The second tier, white where it is brightest")] public Sprite? tier2Texture { get; private set; }

    /// <summary>The picture with its tiers in these colours.</summary>
    public Sprite? GetPicture(Color tier1, Color tier2)
    {
        if (baseTexture == null) return null;
        if (!m_pictures.TryGetValue((tier1, tier2), out var known)) m_pictures[(tier1, tier2)] = known = new Sprite(Paint(baseTexture.Picture, tier1, tier2), key);
        return known;
    }

    /// <summary>The data at an item's "settings" address, or none.</summary>
    public static Task<ItemObject?> GetSettings(string settings, IFetchService fetchService) =>
        AddressableScriptableLoader.LoadScriptable<ItemObject>(settings, fetchService);

    /// <summary>Each layer is dark where the others are, so the brightest counts.</summary>
    private Picture Paint(Picture ground, Color tier1, Color tier2)
    {
        var pixels = (byte[])ground.Pixels.Clone();
        Add(tier1Texture?.Picture.Pixels, tier1);
        Add(tier2Texture?.Picture.Pixels, tier2);
        return ground with { Pixels = pixels };

        void Add(byte[]? layer, Color tint)
        {
            if (layer?.Length != pixels.Length) return;
            for (var i = 0; i < pixels.Length; i += 4)
            {
                // At the rim the line around the thing has its share.
                var share = layer[i + 3] / (float)Math.Max(pixels[i + 3], (byte)1);
                pixels[i] = Math.Max(pixels[i], (byte)MathF.Min(layer[i] * tint.R * share, 255));
                pixels[i + 1] = Math.Max(pixels[i + 1], (byte)MathF.Min(layer[i + 1] * tint.G * share, 255));
                pixels[i + 2] = Math.Max(pixels[i + 2], (byte)MathF.Min(layer[i + 2] * tint.B * share, 255));
            }
        }
    }
}

/// <summary>The colours that a tier has as long as the player chose no others.</summary>
public sealed class ObjectColorSettings : IAuthoredRecord
{
    [Authored] public Color baseColor { get; private set; } = Color.White;

    [Authored] public Color emissionColor { get; private set; } = Color.Clear;

    [Authored] public float metallic { get; private set; }

    [Authored] public float smoothness { get; private set; }
}
