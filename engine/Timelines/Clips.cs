using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Timelines;

/// <summary>The object is there for as long as the clip lasts, and only then.</summary>
public sealed class ShowClip : TimelineClip
{
    protected internal override PlayableBehaviour CreatePlayable() => new Behaviour();

    private sealed class Behaviour : PlayableBehaviour
    {
        public override void OnPlayableCreate() => Target.SetActive(false);

        public override void OnBegin() => Target.SetActive(true);

        public override void OnEnd() => Target.SetActive(false);
    }
}

/// <summary>Plays an effect, and lets it run out at the end of the clip.</summary>
public sealed class EffectClip : TimelineClip
{
    protected internal override PlayableBehaviour CreatePlayable() => new Behaviour();

    private sealed class Behaviour : PlayableBehaviour
    {
        public override void OnBegin()
        {
            Target.SetActive(true);
            Target.GetComponentInChildren<ParticleSystem>()?.Play();
        }

        public override void OnEnd() => Target.GetComponentInChildren<ParticleSystem>()?.Stop();
    }
}

/// <summary>Poses the object and what is below it as a recorded clip has it.</summary>
public sealed class PoseClip : TimelineClip
{
    [Authored] public AnimationClip? Clip { get; set; }

    [Authored] public float Speed { get; set; } = 1;

    protected internal override PlayableBehaviour CreatePlayable() => new Behaviour(this);

    private sealed class Behaviour(PoseClip part) : PlayableBehaviour
    {
        private ClipPoser? m_poser;

        public override void ProcessFrame(float time, float weight)
        {
            if (part.Clip != null) (m_poser ??= new ClipPoser(Target.Transform)).Show(part.Clip, time * part.Speed);
        }
    }
}

/// <summary>Sends an animator into a state.</summary>
public sealed class StateClip : TimelineClip
{
    [Authored] public string State { get; set; } = "";

    protected internal override PlayableBehaviour CreatePlayable() => new Behaviour(this);

    private sealed class Behaviour(StateClip part) : PlayableBehaviour
    {
        public override void OnBegin() => Target.GetComponentInChildren<Animator>()?.Play(part.State);
    }
}
