/*
 * Starts and stops a group of particle systems together with the objects they stand on.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Effects that come and go together.</summary>
public sealed class ParticleData : IAuthoredRecord
{
    [Authored] public bool isLooped { get; set; }

    [Authored] public List<ParticleSystem> particles { get; set; } = [];

    public void Play()
    {
        foreach (var effect in particles)
        {
            // Looping is set and the object switched on before playing, since Stop leaves the
            // object switched off and a system there would not run.
            effect.Loop = isLooped;
            effect.Object.SetActive(true);
            effect.Play();
        }
    }

    public void Stop()
    {
        foreach (var effect in particles)
        {
            effect.Stop();
            effect.Object.SetActive(false);
        }
    }
}
