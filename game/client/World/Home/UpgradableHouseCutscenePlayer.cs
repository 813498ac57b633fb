using AV.Q4.Client.Core.Cutscene;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>One look of the house, from ruin to homestead.</summary>
public sealed class UpgradableHouseSkin : Component
{
    [Authored(Meaning = "From level 0; empty ones look as in the first skin")] private List<SceneObject?> m_levels = [];

    public IList<SceneObject?> levels => m_levels;

    public void Reset()
    {
        foreach (var model in m_levels) model?.SetActive(false);
    }
}

/// <summary>The old house goes up in dust while the new one grows out of the ground, in a scene of its own.</summary>
public sealed class UpgradableHouseCutscenePlayer : BaseUpgradableEnvironmentStatus
{
    [Authored(Meaning = "For the new house")] private GeometricCutout m_baseCutoutController = null!;
    [Authored(Meaning = "For the old one")] private GeometricCutout m_invertedCutoutController = null!;
    [Authored(Meaning = "Has a manual condition, and darkens before it begins")] private SceneObject m_upgradeCutscene = null!;
    [Authored] private List<SceneObject> m_skins = [];

    private readonly List<UpgradableHouseSkin> m_looks = [];
    private CutsceneBehaviour m_cutscene = null!;
    private FadeScreen? m_fadeScreen;
    private int m_currentSkinIndex;
    private int m_currentLevelIndex;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_cutscene = m_upgradeCutscene.GetComponent<CutsceneBehaviour>()!;
        m_fadeScreen = windowManager.FindWindow<FadeScreen>();
        m_looks.AddRange(m_skins.Select(s => s.GetComponent<UpgradableHouseSkin>()!));
        base.OnCreated();
    }

    protected override void OnDestroy()
    {
        StopListening();
        base.OnDestroy();
    }

    protected override void OnLoaded() => ShowCurrent();

    protected override void OnSkinChanged() => PlayUpgrade();

    protected override void OnUpgraded() => PlayUpgrade();

    private void ShowCurrent()
    {
        ResetAll();
        Remember();
        Find(m_currentSkinIndex, m_currentLevelIndex)?.SetActive(true);
    }

    private void PlayUpgrade()
    {
        ResetAll();
        Prepare(Find(m_currentSkinIndex, m_currentLevelIndex), m_invertedCutoutController);
        Remember();
        Prepare(Find(m_currentSkinIndex, m_currentLevelIndex), m_baseCutoutController);
        m_fadeScreen?.WindowOpened += OnDark;
        m_cutscene.Finished += ShowCurrent;
        m_upgradeCutscene.SetActive(true);
        m_cutscene.SetState(CutsceneStateType.NONE);
        m_cutscene.SetManualMet(true);
    }

    private void OnDark()
    {
        m_fadeScreen?.WindowOpened -= OnDark;
        windowManager.FindWindow<EnvironmentPanel>().CloseIfOpen();
    }

    private void ResetAll()
    {
        StopListening();
        m_baseCutoutController.Clear();
        m_invertedCutoutController.Clear();
        foreach (var look in m_looks) look.Reset();
    }

    private void StopListening()
    {
        m_cutscene?.Finished -= ShowCurrent;
        m_fadeScreen?.WindowOpened -= OnDark;
    }

    private void Remember() => (m_currentSkinIndex, m_currentLevelIndex) = (m_environmentView.state!.skin, m_environmentView.state.level);

    private SceneObject? Find(int skin, int level) => m_looks.ElementAtOrDefault(skin)?.levels.ElementAtOrDefault(level) ?? m_looks[0].levels[level];

    private static void Prepare(SceneObject? model, GeometricCutout cutout)
    {
        if (model == null) return;
        model.SetActive(true);
        cutout.Add(model);
    }
}
