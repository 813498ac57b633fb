using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>What the generator makes at the player's level, and what the next one would bring.</summary>
public sealed class GeneratorInfoPopupView : BasePopupView
{
    [Authored] private GeneratorLevelRewardView m_currentLevelView = null!;
    [Authored] private GeneratorLevelRewardView m_nextLevelView = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        var profile = ServiceLocator.Get<ProfileViewModel>();
        var level = profile.level.CurrentValue;
        m_currentLevelView.Init(level);
        m_nextLevelView.Object.SetActive(level != profile.maxProfileLvl);
        if (level != profile.maxProfileLvl) m_nextLevelView.Init(level + 1);
    }
}
