using System.Diagnostics;

namespace Quarry.Engine.Drawing;

/// <summary>One drawn frame: cameras that draw into textures, the screen's camera, what lies over it.</summary>
public static class Graphics
{
    private static readonly List<(int Order, Action Draw)> s_overlays = [];
    private static readonly List<Action<Picture>> s_wanted = [];
    private static readonly List<Action<DrawList>> s_extras = [];
    private static readonly Dictionary<Camera, CameraPass> s_passes = [];
    private static long s_lastDrawn;

    /// <summary>Off: frames are computed but not drawn, until someone wants a picture.</summary>
    public static bool IsDrawing { get; set; } = true;

    /// <summary>Set while the game loads: frames are drawn only now and then, so that drawing doesn't slow the loading down.</summary>
    public static bool DrawsRarely { get; set; }

    /// <summary>Whether input comes from keyboard, mouse and gamepad; false when only a script gives it.</summary>
    public static bool ReadsInput { get; set; } = true;

    public static void Register()
    {
        GameLoop.Register(FramePhase.Culling, CullingGroup.UpdateAll);
        GameLoop.Register(FramePhase.Drawing, DrawFrame);
    }

    /// <summary>
    /// Asked in every frame, for each camera that shows hints, what else to draw right after the opaque things: outlines.
    /// The list knows its camera.
    /// </summary>
    public static void AddPass(Action<DrawList> collect) => s_extras.Add(collect);

    public static void RemovePass(Action<DrawList> collect) => s_extras.Remove(collect);

    /// <summary>Draws over the cameras' pictures, in the screen's area; lower order first.</summary>
    public static void AddOverlay(Action draw, int order = 0)
    {
        var at = s_overlays.FindIndex(o => o.Order > order);
        s_overlays.Insert(at < 0 ? s_overlays.Count : at, (order, draw));
    }

    /// <summary>Hands over what the next drawn frame shows.</summary>
    public static void TakePicture(Action<Picture> taken) => s_wanted.Add(taken);

    /// <summary>The virtual screen's area in the window, in pixels from the bottom left.</summary>
    public static Rect ScreenArea
    {
        get
        {
            var view = Screen.Viewport;
            return view with { Y = Screen.WindowSize.Y - view.Y - view.Height };
        }
    }

    internal static void CollectExtras(DrawList list)
    {
        Collect(Projector.CollectAll, list);
        if (list.Camera?.ShowsHints == false) return;
        for (var i = 0; i < s_extras.Count; i++) Collect(s_extras[i], list);
    }

    private static void Collect(Action<DrawList> collect, DrawList list)
    {
        try
        {
            collect(list);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    internal static void Reset()
    {
        s_extras.Clear();
        s_overlays.Clear();
        s_wanted.Clear();
        s_passes.Clear();
        IsDrawing = ReadsInput = true;
        DrawsRarely = false;
        Shader.Reset();
        Texture.Reset();
        Camera.Reset();
        ScreenCover.Reset();
        Light.Reset();
        Atmosphere.Reset();
        Renderer.Reset();
        Projector.Reset();
        CullingGroup.Reset();
    }

    private static void DrawFrame()
    {
        var gpu = Gpu.Current;
        gpu.BeginFrame();
        if (!IsDrawing && s_wanted.Count == 0) return;
        // Not for scripts: they count frames, and skipping the drawing would give them more frames in the same time.
        if (DrawsRarely && ReadsInput && Stopwatch.GetElapsedTime(s_lastDrawn).TotalSeconds < (gpu.Facts.DrawsOnProcessor ? 0.25 : 0.1))
        {
            Thread.Sleep(1);
            return;
        }
        s_lastDrawn = Stopwatch.GetTimestamp();
        if (Window.IsOpen) Window.BeginDrawing();
        gpu.Begin(null, new Rect(0, 0, Screen.WindowSize.X, Screen.WindowSize.Y));
        var cameras = Camera.Active;
        // The hub's upright screen doesn't fill a wide window, so the world beside it must still be drawn.
        var isHidden = ScreenCover.IsThere && FillsWindow(ScreenArea);
        if (isHidden || !IsCovered(Camera.Main)) gpu.Clear(Color.Black, depth: true);

        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target is { } target) Pass(cameras[i]).Draw(cameras[i], new Rect(0, 0, target.Width, target.Height));
        }
        for (var i = 0; i < cameras.Count; i++)
        {
            var area = cameras[i].FillsWindow ? new Rect(default, Screen.WindowSize) : ScreenArea;
            if (cameras[i].Target == null && !isHidden) Pass(cameras[i]).Draw(cameras[i], area);
        }
        gpu.Begin(null, ScreenArea);
        foreach (var (_, draw) in s_overlays) draw();

        if (!Window.IsOpen) return;
        HandOverPictures();
        Window.Present();
        Window.ReadDevices(ReadsInput);
    }

    /// <summary>Whether the first camera paints the whole window anew, so that no bars beside it and nothing older remain.</summary>
    private static bool IsCovered(Camera? camera) =>
        camera is { FillsWindow: true, Background.A: >= 1 } || camera is { DrawsSky: true } && FillsWindow(ScreenArea);

    private static bool FillsWindow(Rect area) =>
        area is { X: <= 0, Y: <= 0 } && area.Width >= Screen.WindowSize.X && area.Height >= Screen.WindowSize.Y;

    private static CameraPass Pass(Camera camera)
    {
        if (s_passes.TryGetValue(camera, out var pass)) return pass;
        foreach (var gone in s_passes.Keys.Where(c => c.IsDestroyed).ToArray()) s_passes.Remove(gone);
        return s_passes[camera] = new CameraPass();
    }

    private static void HandOverPictures()
    {
        if (s_wanted.Count == 0) return;
        var picture = new Picture(0, 0, Window.ReadPixels(out var width, out var height)) with { Width = width, Height = height };
        foreach (var taken in s_wanted) taken(picture);
        s_wanted.Clear();
    }
}
