using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.DataModel;

/// <summary>How a piece of the avatar looks: the thing itself, and its picture.</summary>
public sealed class ItemObject : DataAsset
{
    private readonly Dictionary<(IconColorSettings, IconColorSettings), Sprite> m_pictures = [];

    [Authored] public string key { get; private set; } = "";

    [Authored(Meaning = "Template with an AvatarElement")] public SceneObject? object3d { get; private set; }

    [Authored] public ObjectColorSettings object3dTier1Settings { get; private set; } = new();

    [Authored] public ObjectColorSettings object3dTier2Settings { get; private set; } = new();

    [Authored(Meaning = "The picture without its two tinted tiers")] public Sprite? baseTexture { get; private set; }

    [Authored(Meaning = "The first tier, white where it is brightest")] public Sprite? tier1Texture { get; private set; }

    [Authored(Meaning = "The second tier, white where it is brightest")] public Sprite? tier2Texture { get; private set; }

    /// <summary>The picture with its tiers in these colours.</summary>
    public Sprite? GetPicture(IconColorSettings tier1, IconColorSettings tier2)
    {
        if (baseTexture == null) return null;
        if (!m_pictures.TryGetValue((tier1, tier2), out var known))
            m_pictures[(tier1, tier2)] = known = new Sprite(Paint(baseTexture.Picture, tier1, tier2), key);
        return known;
    }

    /// <summary>The data at an item's "settings" address, or none.</summary>
    public static Task<ItemObject?> GetSettings(string settings, IFetchService fetchService) =>
        AddressableScriptableLoader.LoadScriptable<ItemObject>(settings, fetchService);

    /// <summary>Each layer is dark where the others are, so the brightest counts.</summary>
    private Picture Paint(Picture ground, IconColorSettings tier1, IconColorSettings tier2)
    {
        var pixels = (byte[])ground.Pixels.Clone();
        Add(tier1Texture?.Picture.Pixels, tier1);
        Add(tier2Texture?.Picture.Pixels, tier2);
        return ground with { Pixels = pixels };

        void Add(byte[]? layer, IconColorSettings look)
        {
            if (layer?.Length != pixels.Length) return;
            for (var i = 0; i < pixels.Length; i += 4)
            {
                // At the rim the line around the thing has its share.
                var share = layer[i + 3] / (float)Math.Max(pixels[i + 3], (byte)1);
                // Each material has a layer; where it is dark, the pixel belongs to another material.
                var isOwn = Math.Clamp((layer[i + 1] - 90) / 60f, 0, 1);
                var glint = look.metallic > 0 ? look.metallic * isOwn * GlintAt(i / 4 % ground.Width, i / 4 / ground.Width, ground.Width) : 0;
                // Metal is darker than cloth, but for where it shines.
                var light = share * (1 - look.metallic * 0.3f + glint * 0.6f);
                pixels[i] = Blend(pixels[i], layer[i], look.baseColor.R * light + share * glint * 0.4f);
                pixels[i + 1] = Blend(pixels[i + 1], layer[i + 1], look.baseColor.G * light + share * glint * 0.4f);
                pixels[i + 2] = Blend(pixels[i + 2], layer[i + 2], look.baseColor.B * light + share * glint * 0.4f);
            }
        }
    }

    private static byte Blend(byte below, byte layer, float tint) => Math.Max(below, (byte)MathF.Min(layer * tint, 255));

    /// <summary>Bands of light that run slanting over whatever is polished.</summary>
    private static float GlintAt(int x, int y, int width) => MathF.Pow(0.5f + 0.5f * MathF.Cos((x + y * 0.5f) / width * 5 * MathF.PI), 6);
}

/// <summary>How a tier looks in the picture.</summary>
/// <param name="metallic">0 for cloth, 1 for polished metal.</param>
public readonly record struct IconColorSettings(Color baseColor, float metallic);

/// <summary>The colours that a tier has as long as the player chose no others.</summary>
public sealed class ObjectColorSettings : IAuthoredRecord
{
    [Authored] public Color baseColor { get; private set; } = Color.White;

    [Authored] public Color emissionColor { get; private set; } = Color.Clear;

    [Authored] public float metallic { get; private set; }

    [Authored] public float smoothness { get; private set; }

    public IconColorSettings forIcon => new(baseColor, metallic);
}
