using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.GameplayActions;

/// <summary>One scripted thing that happens in a place when something sets it off.</summary>
public abstract class GameplayAction : KeelBehaviour
{
    /// <summary>Ends when it has happened.</summary>
    public abstract Task Invoke();

    /// <summary>For events in scene files.</summary>
    [AuthoredAction] public void Play() => Invoke().Forget(this);
}

/// <summary>Shows what was hidden until then.</summary>
public sealed class ActivateObjectAction : GameplayAction
{
    [Authored] private SceneObject m_gameObject = null!;

    public override Task Invoke()
    {
        m_gameObject.SetActive(true);
        return Task.CompletedTask;
    }

    protected override void OnCreated()
    {
        m_gameObject.SetActive(false);
    }
}

/// <summary>Moves the player's first lessons on.</summary>
public sealed class SetTutorialStepAction : GameplayAction
{
    [Authored] private TutorialStepType m_newTutorialStep;

    [Dependency] private ITutorialController tutorialController { get; set; } = null!;

    public override Task Invoke()
    {
        tutorialController.SetTutorialStep(m_newTutorialStep);
        return Task.CompletedTask;
    }
}
