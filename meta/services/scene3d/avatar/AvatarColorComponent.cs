using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Tints the two tiers of a piece in the colours that belong to it, or in those that the player chose.</summary>
public sealed class AvatarColorComponent : Component
{
    public const string TIER1_MATERIAL_NAME = "MatTier1";
    public const string TIER2_MATERIAL_NAME = "MatTier2";

    private const string BASE_COLOR = "_BaseColor";
    private const string EMISSION_COLOR = "_EmissionColor";
    private const string GLOSS = "_Gloss";
    private const float METAL_DEPTH = 0.28f;

    [Authored] private SkinnedMeshRenderer m_skinnedMeshRenderer = null!;

    public SkinnedMeshRenderer skinnedMeshRenderer => m_skinnedMeshRenderer;

    public Material? tier1Material { get; set; }

    public Material? tier2Material { get; set; }

    /// <summary>Gives this piece materials of its own, so that tinting it leaves its template alone.</summary>
    public void CreateMaterials()
    {
        foreach (var material in m_skinnedMeshRenderer.Materials)
        {
            if (material.Name.StartsWith(TIER1_MATERIAL_NAME, StringComparison.Ordinal)) tier1Material = material;
            if (material.Name.StartsWith(TIER2_MATERIAL_NAME, StringComparison.Ordinal)) tier2Material = material;
        }
    }

    /// <param name="slots">Tier to material id; none for the piece's own colours.</param>
    public void SetupMaterialParams(ItemObject item, IReadOnlyDictionary<int, string>? slots, List<MaterialConfig>? materials,
        List<ColorConfig>? colors)
    {
        Apply(tier1Material, item.object3dTier1Settings, 1);
        Apply(tier2Material, item.object3dTier2Settings, 2);

        void Apply(Material? material, ObjectColorSettings settings, int tier)
        {
            if (material == null) return;
            var chosen = slots?.TryGetValue(tier, out var id) == true ? materials?.Find(m => m.id == id) : null;
            ApplyParams(material, settings, chosen, colors);
        }
    }

    public static void ApplyParams(Material material, ObjectColorSettings settings, MaterialConfig? chosen = null, List<ColorConfig>? colors = null)
    {
        var (color, metallic, smoothness) = (settings.baseColor, settings.metallic, settings.smoothness);
        if (chosen != null && chosen.id != AvatarConstants.DEFAULT_MATERIAL)
        {
            if (colors?.Find(c => c.id == chosen.baseColor)?.rgba is { } rgba)
                (color, metallic, smoothness) = (rgba.GetColor(), chosen.metallic, chosen.smoothness);
            else LogService.LogError($"Cant find color {chosen.baseColor} for material {chosen.id}. Apply default params",
                nameof(AvatarColorComponent));
        }
        // Metal has the deeper colour: most of its light comes from where it shines.
        material.SetColor(BASE_COLOR, Color.Lerp(color, Color.Black.WithAlpha(color.A), metallic * METAL_DEPTH));
        if (settings.emissionColor.A > 0) material.SetColor(EMISSION_COLOR, settings.emissionColor);
        // Any more, and the sky in it would wash the colour out.
        material.SetFloat(GLOSS, smoothness * 0.5f);
    }
}
