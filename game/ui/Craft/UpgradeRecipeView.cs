/*
 * Shows the icon of what a recipe makes, with the locked or the base material on icon and
 * background; Init also switches the object on, which UpgradeLevelView needs after hiding it.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class UpgradeRecipeView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Image? m_background;
    [Authored] private Material? m_baseMaterial;
    [Authored] private Material? m_lockedMaterial;

    public void Init(string icon, bool isLocked)
    {
        Object.SetActive(true);
        m_icon?.SetSpriteAsync(icon).Forget(this);
        m_icon?.material = isLocked ? m_lockedMaterial : m_baseMaterial;
        m_background?.Material = isLocked ? m_lockedMaterial : m_baseMaterial;
    }
}
