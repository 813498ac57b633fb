using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Probes;

/// <summary>Sets parameters of the animator beside it when the scene begins.</summary>
public sealed class AnimatorValues : Component
{
    [Authored(Meaning = "Speed=1; IsMove=1")] private List<string> m_set = [];

    protected override void OnStart()
    {
        foreach (var value in m_set)
        {
            var parts = value.Split('=');
            GetComponent<Animator>()?.SetFloat(parts[0], float.Parse(parts[1]));
        }
    }
}
