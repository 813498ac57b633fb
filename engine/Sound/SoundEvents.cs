using System.Numerics;

namespace Quarry.Engine.Sound;

/// <summary>The sound events of the banks that are loaded. An unknown event is told once and plays nothing.</summary>
public static class SoundEvents
{
    private const string MasterBank = "Master";
    private const float CoverTime = 0.5f;

    private static readonly Dictionary<string, SoundBank> s_banks = [];
    private static readonly Dictionary<Guid, SoundEvent> s_events = [];
    private static readonly List<SoundInstance> s_playing = [];
    private static readonly HashSet<Guid> s_reported = [];
    private static float s_uncovered = 1;

    /// <summary>Silences all events. Short sounds that start meanwhile aren't made up for later.</summary>
    public static bool IsMuted
    {
        get;
        set
        {
            field = value;
            if (!value) return;
            foreach (var playing in s_playing)
            {
                if (!playing.Event!.Loops) playing.Stop();
            }
        }
    }

    /// <summary>Holds all events, also those that start meanwhile.</summary>
    public static bool IsPaused { get; set; }

    /// <summary>Lets all events fade away below something that covers the whole game and has sounds of its own, such as a film.</summary>
    public static bool IsCovered { get; set; }

    /// <summary>True when the bank is loaded whose events can be used at any time.</summary>
    public static bool IsMasterBankLoaded => s_banks.ContainsKey(MasterBank);

    /// <summary>How many events are heard or held at this moment.</summary>
    public static int PlayingCount => s_playing.Count;

    /// <summary>Loads the bank whose events can be used at any time.</summary>
    public static void LoadMasterBank(string address)
    {
        if (Assets.Load<SoundBank>(address) is { } bank) LoadBank(MasterBank, bank);
    }

    public static void LoadBank(string name, SoundBank bank)
    {
        s_banks[name] = bank;
        foreach (var soundEvent in bank.Events) s_events[soundEvent.Path.Id] = soundEvent;
    }

    /// <summary>Stops the bank's looping sounds at once. Short ones still play to their end.</summary>
    public static void UnloadBank(string name)
    {
        if (!s_banks.Remove(name, out var bank)) return;
        foreach (var soundEvent in bank.Events)
        {
            if (s_events.GetValueOrDefault(soundEvent.Path.Id) == soundEvent) s_events.Remove(soundEvent.Path.Id);
            foreach (var playing in s_playing)
            {
                if (playing.Event == soundEvent && soundEvent.Loops) playing.Stop(withFade: true);
            }
        }
    }

    public static bool Has(SoundRef sound) => s_events.ContainsKey(sound.Id);

    /// <summary>The event with this path, or null when no loaded bank has it.</summary>
    public static SoundRef? Find(string path) => s_events.TryGetValue(new SoundRef(path).Id, out var found) ? found.Path : null;

    public static SoundInstance Play(string path, Vector3 position) => Play(new SoundRef(path), position);

    public static SoundInstance Play(SoundRef sound, Vector3 position)
    {
        if (!s_events.TryGetValue(sound.Id, out var soundEvent))
        {
            if (s_reported.Add(sound.Id)) EngineLog.Warning($"No loaded bank has the sound event \"{sound.Path}\".");
            return SoundInstance.None;
        }
        if (IsMuted && !soundEvent.Loops) return SoundInstance.None;
        var pause = Time.RealNow - soundEvent.LastPlayed;
        if (pause < soundEvent.Gap) return SoundInstance.None;
        soundEvent.LastPlayed = Time.RealNow;
        MakeRoom(soundEvent);
        var made = new SoundInstance(soundEvent, position, delay: pause < soundEvent.Delay ? Luck.Looks.NextSingle() * soundEvent.Delay : 0);
        s_playing.Add(made);
        if (!IsMuted && made.IsInRange) SoundOutput.Tell(sound.Path);
        return made;
    }

    /// <summary>At once, without fading.</summary>
    internal static void StopAll()
    {
        foreach (var playing in s_playing) playing.Stop();
    }

    internal static float VolumeOf(SoundEvent soundEvent) =>
        s_uncovered * soundEvent.Volume * (soundEvent.IsMusic ? SoundBus.Music : SoundBus.Effects).Volume;

    internal static void Update()
    {
        s_uncovered = Math.Clamp(s_uncovered + (IsCovered || IsMuted ? -1 : 1) * Time.UnscaledDelta / CoverTime, 0, 1);
        var isHeld = IsPaused || SoundOutput.IsPaused;
        foreach (var playing in s_playing) playing.Update(isHeld);
        s_playing.RemoveAll(static p => p.IsOver);
    }

    internal static void Reset()
    {
        s_banks.Clear();
        s_events.Clear();
        s_playing.Clear();
        s_reported.Clear();
        IsMuted = IsPaused = IsCovered = false;
        s_uncovered = 1;
        SoundBus.Effects.Volume = SoundBus.Music.Volume = 1;
    }

    private static void MakeRoom(SoundEvent soundEvent)
    {
        var count = 0;
        SoundInstance? oldest = null;
        foreach (var playing in s_playing)
        {
            if (playing.Event != soundEvent || playing.IsOver) continue;
            oldest ??= playing;
            count++;
        }
        if (count >= soundEvent.AtMost) oldest?.Stop();
    }
}
