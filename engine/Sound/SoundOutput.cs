using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarry.Engine.Sound;

/// <summary>The sound card. Without one everything goes on as usual, unheard.</summary>
public static class SoundOutput
{
    private const int BufferFrames = 1024;

    private static AudioStream s_stream;

    /// <summary>Pauses all sounds except those that are marked to play on.</summary>
    public static bool IsPaused { get; set; }

    public static bool HasDevice { get; private set; }

    /// <summary>Where there is no sound card, what would be heard is written here.</summary>
    public static SoundRecording? Recording { get; set; }

    /// <summary>Raised when a sound starts, with the event's path or the name of a single clip.</summary>
    public static event Action<string>? Heard;

    internal static Mixer Mixer { get; private set; } = new();

    public static void Register() => GameLoop.Register(FramePhase.Culling, Update);

    /// <summary>Looks for a sound card.</summary>
    public static unsafe void Open()
    {
        if (HasDevice) return;
        if (MayHaveCard()) Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            EngineLog.Info("There is no sound card; everything stays silent.");
            return;
        }
        Raylib.SetAudioStreamBufferSizeDefault(BufferFrames);
        s_stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(s_stream, &Fill);
        Raylib.PlayAudioStream(s_stream);
        HasDevice = true;
    }

    public static void Close()
    {
        if (!HasDevice) return;
        HasDevice = false;
        Raylib.UnloadAudioStream(s_stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>Pauses all sounds, music too, or lets them go on from where they were.</summary>
    public static void Hold(bool isHeld)
    {
        if (!HasDevice) return;
        if (isHeld) Raylib.PauseAudioStream(s_stream);
        else Raylib.ResumeAudioStream(s_stream);
    }

    /// <summary>
    /// Whether it is worth looking for a sound card. Where there is none, the system's library would fill the console
    /// with errors.
    /// </summary>
    private static bool MayHaveCard() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") != null ||
        Environment.GetEnvironmentVariable("PULSE_SERVER") != null ||
        File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run", "pulse/native"));

    /// <summary>Mixes the next piece of all sounds, left and right in turn, for callers that need it without a sound card.</summary>
    public static void Render(Span<float> output) => Mixer.Render(output);

    internal static void Tell(string name) => Heard?.Invoke(name);

    internal static void Reset()
    {
        Mixer = new Mixer();
        IsPaused = false;
        Recording = null;
        Heard = null;
        SoundEvents.Reset();
        AudioSource.Reset();
        SoundListener.Reset();
        SoundGround.Reset();
    }

    private static void Update()
    {
        SoundEvents.Update();
        AudioSource.UpdateAll();
        if (HasDevice) return;
        if (Recording != null) Recording.Add(Time.UnscaledDelta);
        else Mixer.Skip(Time.UnscaledDelta);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Fill(void* buffer, uint frames) => Mixer.Render(new Span<float>(buffer, (int)frames * 2));
}
