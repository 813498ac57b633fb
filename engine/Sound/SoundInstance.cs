/*
 * Turns one start of a sound event into voices for the mixer: a main one with the chosen clip and
 * passing ones that come and go meanwhile. SoundEvents makes the instance and calls Update each
 * frame, which moves the fade on, brings the voices up to date and stops the instance when nothing
 * is left to play. Stop and Update first ask whether it is over, because None is stopped from the
 * start and has no event.
 */
using System.Numerics;

namespace Quarry.Engine.Sound;

public enum SoundState
{
    Playing,
    Sustaining,
    Stopped,
    Starting,
    Stopping,
}

/// <summary>One playing of a sound event. Ends by itself, and can be kept and asked for as long as one likes.</summary>
public sealed class SoundInstance
{
    private const float Spreading = 0.8f;

    /// <summary>Loops that fade in for at least this many seconds start at a random place, which nobody can hear.</summary>
    private const float SlowFade = 0.4f;

    private readonly SoundEvent? m_event;
    private readonly Voice? m_voice;
    private readonly float m_pitch = 1;
    private readonly float m_volume = 1;
    private readonly float[] m_parameters = [];
    private readonly PassingVoice[] m_passing = [];
    private float m_fade = 1;

    internal SoundInstance(SoundEvent soundEvent, Vector3 position, float delay = 0)
    {
        m_event = soundEvent;
        Position = position;
        m_pitch = Around(soundEvent.Spread);
        // Varies the volume a little at each playing, so that repeated sounds such as steps don't sound mechanical.
        if (soundEvent is { Loops: false, Range: > 0 }) m_volume -= Luck.Looks.NextSingle() * Math.Min(0.4f, soundEvent.Spread * 4);
        m_parameters = soundEvent.Parameters.Count == 0 ? [] : [.. soundEvent.Parameters.Select(p => p.Value)];
        m_passing = soundEvent.Passing.Count == 0 ? [] : [.. soundEvent.Passing.Select(p => new PassingVoice(p))];
        m_fade = soundEvent.Fade > 0 ? 0 : 1;
        State = SoundState.Starting;
        if (soundEvent.Choose(position) is { } clip) m_voice = new Voice(clip) { Loops = soundEvent.Loops, Delay = delay };
        if (soundEvent.Loops && soundEvent.Fade >= SlowFade) m_voice?.Skip(Luck.Looks.NextSingle() * m_voice.Clip.Length);
        // Comes before the mixer gets the voice, so that its first piece already has the right
        // volume and pitch.
        Apply();
        if (m_voice != null) SoundOutput.Mixer.Play(m_voice);
    }

    private SoundInstance() => State = SoundState.Stopped;

    /// <summary>Returned for an unknown event; playing it does nothing.</summary>
    public static SoundInstance None { get; } = new();

    public SoundState State { get; private set; }

    public bool IsOver => State == SoundState.Stopped;

    public Vector3 Position { get; set; }

    internal SoundEvent? Event => m_event;

    internal bool IsInRange => m_event is { Range: 0 } || Vector3.Distance(Position, SoundListener.Place) < m_event!.Range;

    public void SetParameter(string name, float value)
    {
        // An unknown name gives -1 and is ignored, as is any name on None. A new value is heard
        // from the next Apply on.
        var at = m_event?.Parameters.FindIndex(p => p.Name == name) ?? -1;
        if (at >= 0) m_parameters[at] = value;
    }

    /// <summary>
    /// With a fade this only marks the instance; Fade calls it again without one when silence is
    /// reached. It leaves the list in SoundEvents alone, so it may be called while that list is
    /// walked.
    /// </summary>
    public void Stop(bool withFade = false)
    {
        if (IsOver) return;
        if (withFade && m_event!.Fade > 0)
        {
            State = SoundState.Stopping;
            return;
        }
        State = SoundState.Stopped;
        m_voice?.IsStopped = true;
        foreach (var passing in m_passing) passing.Stop();
    }

    internal void Update(bool isHeld)
    {
        if (IsOver) return;
        m_voice?.IsPaused = isHeld;
        foreach (var passing in m_passing) passing.Update(isHeld);
        // While held the fade stands still, but volumes and places are still brought up to date.
        if (!isHeld) Fade();
        Apply();
        // The end of the main clip ends the passing ones too. An event that has only passing
        // sounds goes on until it is stopped.
        if (m_voice is { IsOver: true } || m_voice == null && m_passing.Length == 0) Stop();
    }

    private static float Around(float spread) => 1 + (Luck.Looks.NextSingle() * 2 - 1) * spread;

    private void Fade()
    {
        if (State == SoundState.Starting) State = SoundState.Playing;
        // With a fade of 2 seconds a frame of 0.02 seconds moves it by 0.01, so the whole way
        // takes 100 frames. A sound stopped when half faded in needs only 50 to fall silent.
        var step = m_event!.Fade > 0 ? Time.UnscaledDelta / m_event.Fade : 1;
        m_fade = Math.Clamp(m_fade + (State == SoundState.Stopping ? -step : step), 0, 1);
        if (State == SoundState.Stopping && m_fade == 0) Stop();
    }

    private void Apply()
    {
        var (volume, pitch) = (SoundEvents.VolumeOf(m_event!) * m_volume * m_fade, m_pitch);
        for (var i = 0; i < m_parameters.Length; i++)
        {
            volume *= m_event!.Parameters[i].Volume.At(m_parameters[i]);
            pitch *= m_event.Parameters[i].Pitch.At(m_parameters[i]);
        }
        foreach (var passing in m_passing)
        {
            if (passing.Voice is not { } voice) continue;
            if (m_event!.Range > 0) Place(voice, volume * passing.Volume);
            else passing.Scatter(volume);
        }
        if (m_voice == null) return;
        m_voice.Pitch = pitch;
        (m_voice.Left, m_voice.Right) = (volume, volume);
        if (m_event!.Range > 0) Place(m_voice, volume);
    }

    private void Place(Voice voice, float volume)
    {
        var way = Position - SoundListener.Place;
        var distance = way.Length();
        // Halfway to the edge of the range nearness is 0.5 and a quarter of the volume is left;
        // from the edge on nothing is.
        var nearness = Math.Clamp(1 - distance / m_event!.Range, 0, 1);
        volume *= nearness * nearness;
        // A sound very near the player is heard from both sides alike.
        var side = Vector3.Dot(way, SoundListener.Right) / Math.Max(distance, m_event.Range * 0.25f) * Spreading;
        // The squares of both sides add up to twice the squared volume, so a sound keeps its
        // strength while it moves across. At a side of 0.8 the factors are 0.45 and 1.34.
        voice.Left = volume * MathF.Sqrt(1 - side);
        voice.Right = volume * MathF.Sqrt(1 + side);
        voice.Clarity = 0.3f + 0.7f * nearness;
    }

    /// <summary>Clips that come and go while the event plays.</summary>
    private sealed class PassingVoice(PassingSound sound)
    {
        private int m_last = -1;
        /// <summary>
        /// The first pause is half as long: with pauses from 4 to 10 seconds it lasts 2 to 5.
        /// </summary>
        private float m_wait = NextPause(sound) * 0.5f;
        private float m_side;

        public Voice? Voice { get; private set; }

        public float Volume => sound.Volume;

        public void Update(bool isHeld)
        {
            Voice?.IsPaused = isHeld;
            // The wait runs only between clips, so a pause counts from the end of one to the start
            // of the next.
            if (isHeld || Voice is { IsOver: false }) return;
            m_wait -= Time.UnscaledDelta;
            // If no clip is chosen the wait stays used up, and the next Update tries again.
            if (m_wait > 0 || SoundEvent.Choose(sound.Clips, ref m_last) is not { } clip) return;
            m_wait = NextPause(sound);
            m_side = (Luck.Looks.NextSingle() * 2 - 1) * Spreading;
            Voice = new Voice(clip) { Pitch = Around(sound.Spread) };
            SoundOutput.Mixer.Play(Voice);
        }

        /// <summary>Lets the clip be heard from the side that was chosen for it by chance.</summary>
        public void Scatter(float volume)
        {
            Voice!.Left = volume * sound.Volume * MathF.Sqrt(1 - m_side);
            Voice.Right = volume * sound.Volume * MathF.Sqrt(1 + m_side);
        }

        public void Stop() => Voice?.IsStopped = true;

        private static float NextPause(PassingSound sound) => sound.Pause.X + Luck.Looks.NextSingle() * (sound.Pause.Y - sound.Pause.X);
    }
}
