using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.UI.GlobalMap;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Opens windows again in which a lesson was interrupted.</summary>
public static class TutorialRestoreHelper
{
    private static readonly ILog m_log = new Log("TutorialRestoreHelper");

    public static EnvironmentPanel? OpenUpgradableWindow(IWindowManager windowManager, IReadOnlyList<BaseStep> steps, TutorialStepType type)
    {
        if (steps.FirstOrDefault(s => s.type == type) is not OpenUpgradeWindow step)
        {
            m_log.Error("Not found OpenUpgradeWindow step");
            return null;
        }
        if (step.interactObject is not { } thing)
        {
            m_log.Error("InteractObject is not assigned to OpenUpgradeWindow step");
            return null;
        }
        if (thing.readOnlyUpgradableEnvironment is not { } environment)
        {
            m_log.Error("ReadOnlyUpgradableEnvironment is not assigned to interactObject for OpenUpgradeWindow step");
            return null;
        }
        var panel = windowManager.FindWindow<EnvironmentPanel>();
        panel?.Open(environment);
        return panel;
    }

    public static EnvironmentPanel? OpenCraftWindow(IWindowManager windowManager, SceneObject? machine)
    {
        if (machine?.GetComponentInChildren<CraftMachineView>()?.craftMachine is not { } craftMachine) return null;
        var panel = windowManager.FindWindow<EnvironmentPanel>();
        panel?.Open(craftMachine);
        return panel;
    }

    public static void OpenGlobalMap(IWindowManager windowManager)
    {
        windowManager.FindWindow<GlobalMapPanel>().OpenIfClosed();
    }

    public static MapMarker? FindMarker(int locationId) =>
        Scenes.FindAll<GlobalMapMarkersContainer>(includeInactive: true).SelectMany(c => c.markers).FirstOrDefault(m => m.locationId == locationId);
}
