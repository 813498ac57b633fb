using Quarry.Engine.Timelines;

namespace AV.Q4.Client.Core.Cutscene;

/// <summary>A track of darkness: the screen is as dark as the weight of its clips.</summary>
public sealed class FadeScreenTrack : TimelineTrack;

public sealed class FadeScreenClip : TimelineClip
{
    protected override PlayableBehaviour CreatePlayable() => new FadeScreenBehaviour();
}

public sealed class FadeScreenBehaviour : KeelPlayableBehaviour
{
    [Dependency] private IFadeController fadeController { get; set; } = null!;

    public override void ProcessFrame(float time, float weight) => fadeController.SetFade(weight);
}
