using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>A button for every sound event of every bank. What repeats stops at the next press.</summary>
public sealed class SoundBoard : Component
{
    [Authored] private SceneObject m_button = null!;

    private readonly Dictionary<SoundRef, SoundInstance> m_playing = [];

    protected override void OnStart()
    {
        new SceneObject("Ears").AddComponent<SoundListener>();
        var banks = Assets.Catalogs.SelectMany(c => c.Assets).Select(a => a.Address).Where(a => a.StartsWith("SFX/", StringComparison.Ordinal));
        foreach (var bank in banks.Distinct().Order(StringComparer.Ordinal))
        {
            if (Assets.Load<SoundBank>(bank) is not { } loaded) continue;
            SoundEvents.LoadBank(bank, loaded);
            foreach (var soundEvent in loaded.Events) Add(soundEvent);
        }
        m_button.SetActive(false);
    }

    private void Add(SoundEvent soundEvent)
    {
        var made = m_button.Clone(Transform);
        made.GetComponentInChildren<Label>()!.Text = soundEvent.Path.Path["event:/".Length..];
        var button = made.GetComponent<Button>()!;
        button.Sound = default;
        button.Clicked.Add(() => Press(soundEvent));
    }

    private void Press(SoundEvent soundEvent)
    {
        var isOn = m_playing.Remove(soundEvent.Path, out var last) && !last.IsOver;
        if (isOn && soundEvent.Loops) last!.Stop(withFade: true);
        else m_playing[soundEvent.Path] = SoundEvents.Play(soundEvent.Path, new Vector3(0, 0, 2));
    }
}
