using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Quarry.Engine.Sound;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>The desktop window: its size, what is pressed in it, and the swap of finished frames.</summary>
public static unsafe class Window
{
    private static readonly Dictionary<KeyboardKey, Key> s_keys = MapKeys();
    private static readonly List<Key> s_tapped = [];
    private static readonly int[] s_iconSizes = [16, 32, 48, 128];

    /// <summary>
    /// How the drawing library reports that there is no display, no OpenGL, not the version that it needs, or no way to show it.
    /// </summary>
    private static readonly string[] s_fatalErrors =
    [
        "GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545",
        // This number also stands for harmless troubles, but not where Windows prepares OpenGL.
        "GLFW: Error: 65544 Description: WGL",
    ];

    private static bool s_everFocused;
    private static bool s_wasAltDown;
    private static bool s_remembersPlace;
    private static bool s_pressed;

    public static bool IsOpen { get; private set; }

    public static bool HasSmoothEdges { get; private set; }

    public static bool IsMinimised { get; private set; }

    /// <summary>
    /// Called when no window can be opened. It must end the program: the drawing library would go on without the window, and crash.
    /// </summary>
    public static event Action? OpeningFailed;

    /// <summary>Opens the window, still hidden, and gives <see cref="Gpu.Current"/> a real device.</summary>
    public static void Open(string title, int width, int height, bool smoothEdges)
    {
        Raylib.SetTraceLogCallback(&Log);
        // Without "always run", asking a minimised window whether it is to close waits until it is restored.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow |
            (smoothEdges ? ConfigFlags.Msaa4xHint : 0);
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(width, height, title);
        QuickClick.Watch();
        // Escape means "back", not "quit".
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        Gpu.Current = new RaylibGpu();
        IsOpen = true;
        HasSmoothEdges = smoothEdges;
        Screen.SetWindowSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public static void Show() => Raylib.ClearWindowState(ConfigFlags.HiddenWindow);

    /// <summary>Shows it where the player had it last, and remembers from here on where he has it.</summary>
    public static void ShowInPlace()
    {
        WindowPlace.Restore();
        s_remembersPlace = true;
    }

    /// <summary>Where the system lets a program do that; otherwise it only marks the window in the task bar.</summary>
    public static void BringToFront()
    {
        if (Raylib.IsWindowMinimized()) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    /// <summary>Sets the icon for the title bar and the task bar, in several sizes for the system to choose from.</summary>
    public static void SetIcon(Picture picture)
    {
        var images = s_iconSizes.Select(size =>
        {
            var pixels = (byte*)NativeMemory.Alloc((nuint)(size * size * 4));
            picture.Resized(size, size).Pixels.CopyTo(new Span<byte>(pixels, size * size * 4));
            return new Image { Data = pixels, Width = size, Height = size, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        }).ToArray();
        fixed (Image* first = images) Raylib.SetWindowIcons(first, images.Length);
        foreach (var image in images) NativeMemory.Free(image.Data);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        if (s_remembersPlace) WindowPlace.Keep();
        IsOpen = s_remembersPlace = false;
        Gpu.Current = new Gpu();
        Raylib.CloseWindow();
    }

    /// <summary>True once the player asked to close it.</summary>
    public static bool WantsToClose => IsOpen && Raylib.WindowShouldClose();

    /// <summary>Pulls it to this size, and waits until the system has done so. False when it doesn't.</summary>
    public static bool Resize(int width, int height)
    {
        if (!IsOpen) return false;
        Raylib.SetWindowSize(width, height);
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 5; Thread.Sleep(1))
        {
            Raylib.PollInputEvents();
            ReadDevices(false);
            if (Screen.WindowSize == new Vector2(width, height)) return true;
        }
        return false;
    }

    public static void SetFrameRate(int target, bool verticalSync)
    {
        if (!IsOpen) return;
        var monitor = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        // Frames become uneven if the monitor and the program both limit them to nearly the same rate. So where the
        // monitor is the slower one it alone sets the pace, and the limit here only takes effect if the driver doesn't
        // wait for the monitor.
        if (verticalSync && monitor > 0 && target >= monitor) target = monitor + monitor / 8;
        Raylib.SetTargetFPS(target);
        if (verticalSync) Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
    }

    internal static string ReadClipboard() => Raylib.GetClipboardText_();

    internal static void WriteClipboard(string text) => Raylib.SetClipboardText(text);

    /// <summary>Shows what was drawn and reads the devices for the next frame.</summary>
    internal static void Present() => Raylib.EndDrawing();

    internal static void BeginDrawing() => Raylib.BeginDrawing();

    /// <summary>The window as it was drawn, RGBA, top row first. Before <see cref="Present"/> only.</summary>
    internal static byte[] ReadPixels(out int width, out int height)
    {
        (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var copy = new ReadOnlySpan<byte>(pixels, width * height * 4).ToArray();
        Raylib.MemFree(pixels);
        return copy;
    }

    /// <summary>Tells size, focus and everything pressed since the last frame.</summary>
    internal static void ReadDevices(bool withInput)
    {
        Screen.SetWindowSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // Scripts ignore the window's focus, so that somebody can work in other windows while one runs.
        if (!withInput) return;
        ReadFocus();
        if (s_remembersPlace) WindowPlace.Watch();
        ReadKeys();
        ReadInput();
    }

    /// <summary>Called instead of running a frame while the window is minimised.</summary>
    public static void WaitMinimised()
    {
        Thread.Sleep(50);
        Raylib.PollInputEvents();
        ReadFocus();
    }

    private static void ReadFocus()
    {
        var focused = (bool)Raylib.IsWindowFocused();
        s_everFocused |= focused;
        if (s_everFocused) GameLoop.SetFocused(focused);
        var minimised = (bool)Raylib.IsWindowMinimized();
        if (minimised == IsMinimised) return;
        IsMinimised = minimised;
        SoundOutput.Hold(minimised);
        GameLoop.SetPaused(minimised);
    }

    private static void ReadKeys()
    {
        foreach (var key in s_tapped) InputFeed.SetKey(key, false);
        s_tapped.Clear();
        bool isAltDown = Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt);
        // Enter may have come and Alt have gone since the last frame.
        var isWithAlt = isAltDown || s_wasAltDown;
        s_wasAltDown = isAltDown;
        for (var code = Next(); code != KeyboardKey.Null; code = Next())
        {
            isWithAlt |= code is KeyboardKey.LeftAlt or KeyboardKey.RightAlt;
            if (code == KeyboardKey.F11 || (isWithAlt && code is KeyboardKey.Enter or KeyboardKey.KpEnter))
            {
                Raylib.ToggleBorderlessWindowed();
                continue;
            }
            if (!s_keys.TryGetValue(code, out var key)) continue;
            InputFeed.SetKey(key, true);
            // The key went down and up within one frame. The game is told of "up" one frame later, or it would miss the press.
            if (!Raylib.IsKeyDown(code)) s_tapped.Add(key);
        }
        foreach (var (from, to) in s_keys)
        {
            if (Raylib.IsKeyReleased(from)) InputFeed.SetKey(to, false);
        }

        static KeyboardKey Next() => (KeyboardKey)Raylib.GetKeyPressed();
    }

    private static void ReadInput()
    {
        for (var typed = Raylib.GetCharPressed(); typed != 0; typed = Raylib.GetCharPressed()) InputFeed.Type(char.ConvertFromUtf32(typed));

        var pointer = Screen.FromWindow(Raylib.GetMousePosition());
        InputFeed.MovePointer(pointer);
        InputFeed.Scroll(Raylib.GetMouseWheelMove());
        // After a quick click the game is told of "up" one frame later, or it would miss the press.
        if (Raylib.IsMouseButtonDown(MouseButton.Left) || (QuickClick.HasCome && !s_pressed))
        {
            QuickClick.HasCome = false;
            s_pressed = true;
            InputFeed.Touch(0, pointer);
        }
        else if (s_pressed)
        {
            s_pressed = false;
            InputFeed.Lift(0);
        }
        InputFeed.MoveStick(ReadStick());
    }

    private static Vector2 ReadStick()
    {
        if (!Raylib.IsGamepadAvailable(0)) return Vector2.Zero;
        var stick = new Vector2(
            Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftX), -Raylib.GetGamepadAxisMovement(0, GamepadAxis.LeftY));
        return stick.Length() < 0.2f ? Vector2.Zero : stick;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static void Log(int level, sbyte* format, sbyte* arguments)
    {
        if (level < (int)TraceLogLevel.Warning) return;
        var text = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (level >= (int)TraceLogLevel.Error) EngineLog.Error("Window: " + text);
        else EngineLog.Warning("Window: " + text);
        if (!IsOpen && s_fatalErrors.Any(text.StartsWith)) OpeningFailed?.Invoke();
    }

    private static Dictionary<KeyboardKey, Key> MapKeys()
    {
        var map = new Dictionary<KeyboardKey, Key>
        {
            [KeyboardKey.Grave] = Key.Backquote,
            [KeyboardKey.KpEnter] = Key.Enter,
        };
        string[] digits = ["Zero", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine"];
        foreach (var key in Enum.GetValues<Key>())
        {
            var name = key.ToString();
            if (name.Length == 2 && name[0] == 'D' && char.IsDigit(name[1])) name = digits[name[1] - '0'];
            if (key != Key.None && Enum.TryParse<KeyboardKey>(name, out var code)) map[code] = key;
        }
        return map;
    }
}
