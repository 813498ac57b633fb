using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Shows that something can't be had yet: locks appear, pictures turn grey.</summary>
public sealed class BlockObjectsController : Component
{
    [Authored(Meaning = "Shown while it is blocked")] private List<SceneObject> m_blockableObjects = [];
    [Authored(Meaning = "Grey while it is blocked")] private List<Image> m_grayScaleImages = [];
    [Authored] private Material? m_grayScaleMaterial;

    private Material?[]? m_materials;

    public void SetBlockState(bool isBlocked)
    {
        m_materials ??= [.. m_grayScaleImages.Select(image => image.Material)];
        foreach (var item in m_blockableObjects) item.SetActive(isBlocked);
        for (var i = 0; i < m_grayScaleImages.Count; i++) m_grayScaleImages[i].Material = isBlocked ? m_grayScaleMaterial : m_materials[i];
    }

    protected override void OnWake() => m_materials ??= [.. m_grayScaleImages.Select(image => image.Material)];
}
