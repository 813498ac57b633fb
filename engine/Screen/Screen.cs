using System.Numerics;

namespace Quarry.Engine;

public enum ScreenOrientation
{
    Landscape,
    Portrait,
}

/// <summary>
/// The virtual screen, origin at the bottom left: 1080 units high in landscape, more where the window is so narrow that
/// windows wouldn't fit between its sides; 1080 × 1920 in portrait.
/// Every position, touch and interface size is in its units; only drawing knows the window's pixels.
/// </summary>
public static class Screen
{
    /// <summary>Pixels per inch, as on a phone. Code that lays out for phones or tablets decides by it.</summary>
    public const float Dpi = 400;

    private const float LandscapeHeight = 1080;
    private const float SmallestLandscapeWidth = 1728;
    private static readonly Vector2 s_portrait = new(1080, 1920);

    /// <summary>The virtual size changed: orientation or shape of the window.</summary>
    public static event Action? Changed;

    public static float Width { get; private set; } = 1920;

    public static float Height { get; private set; } = LandscapeHeight;

    public static Vector2 Size => new(Width, Height);

    public static ScreenOrientation Orientation
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Refresh();
        }
    }

    /// <summary>The window in real pixels.</summary>
    public static Vector2 WindowSize { get; private set; } = new(1280, 720);

    /// <summary>The part of the window that the virtual screen covers, in pixels from the window's top left.</summary>
    public static Rect Viewport { get; private set; } = new(0, 0, 1280, 720);

    /// <summary>Real pixels per virtual unit.</summary>
    public static float PixelsPerUnit => Viewport.Height / Height;

    public static void SetWindowSize(int width, int height)
    {
        // A minimised window reports a size of 0. The interface keeps its last size.
        if (width <= 0 || height <= 0 || WindowSize == new Vector2(width, height)) return;
        WindowSize = new Vector2(width, height);
        Refresh();
    }

    /// <summary>From window pixels (origin top left) to the virtual screen.</summary>
    public static Vector2 FromWindow(Vector2 pixel) =>
        new((pixel.X - Viewport.X) / PixelsPerUnit, Height - (pixel.Y - Viewport.Y) / PixelsPerUnit);

    public static Vector2 ToWindow(Vector2 point) =>
        new(Viewport.X + point.X * PixelsPerUnit, Viewport.Y + (Height - point.Y) * PixelsPerUnit);

    internal static void Reset()
    {
        Changed = null;
        Orientation = ScreenOrientation.Landscape;
        WindowSize = new Vector2(1280, 720);
        Refresh();
    }

    private static void Refresh()
    {
        var size = WindowSize;
        if (Orientation == ScreenOrientation.Landscape)
        {
            var ratio = size.X / size.Y;
            Height = MathF.Max(LandscapeHeight, SmallestLandscapeWidth / ratio);
            Width = Height * ratio;
            Viewport = new Rect(0, 0, size.X, size.Y);
        }
        else
        {
            (Width, Height) = (s_portrait.X, s_portrait.Y);
            var scale = Math.Min(size.X / Width, size.Y / Height);
            var (width, height) = (MathF.Round(Width * scale), MathF.Round(Height * scale));
            Viewport = new Rect(MathF.Round((size.X - width) / 2), MathF.Round((size.Y - height) / 2), width, height);
        }
        Changed?.Invoke();
    }
}
