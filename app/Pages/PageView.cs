using System.Numerics;
using Ambervale.AdNetworkSDK.Mraid;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.App.Pages;

/// <summary>
/// A web page over the game. An unseen browser draws it; the game shows the pictures and hands on pointer, wheel and keys. One unit
/// of the page is one of the virtual screen, and its letters are as sharp as the window allows.
/// </summary>
internal sealed class PageView : UiComponent, IWebView, IPointerHandler
{
    /// <summary>Places pages one below the canvas on which the advertising library draws its own buttons.</summary>
    private const int Order = 32766;

    /// <summary>What a notch of the wheel scrolls.</summary>
    private const float Notch = 100;

    private string m_program = "";
    private Canvas m_canvas = null!;
    private TextureImage m_surface = null!;
    private ScreenCover m_cover = null!;
    private BrowserPage? m_page;
    private Picture? m_next;
    private Texture? m_texture;
    private IDisposable? m_work;
    private (int Left, int Top, int Right, int Bottom) m_margins;
    private (int Width, int Height, float Scale, bool IsShown) m_shape;
    private bool m_isLoaded;
    private bool m_isFrozen;
    private Vector2 m_pointer;
    private bool m_isHeld;
    private bool m_isClosed;

    public event Action<string>? MessageReceived;

    public event Action? PageLoaded;

    public event Action? Failed;

    public event Action? Clicked;

    public bool IsVisible
    {
        get => !m_isClosed && m_canvas.Object.ActiveSelf;
        set
        {
            if (m_isClosed || value == IsVisible) return;
            // Both set anew each time, since the hub covers and switches off every canvas that exists when the hub opens.
            (m_canvas.SortingOrder, m_canvas.Enabled) = (Order, true);
            m_canvas.Object.SetActive(value);
            Reshape();
        }
    }

    public PointerKinds Hears =>
        PointerKinds.Down | PointerKinds.Up | PointerKinds.BeginDrag | PointerKinds.Drag | PointerKinds.EndDrag | PointerKinds.Scroll;

    /// <summary>Lets the advertising library show web pages, if this machine has a browser to draw them.</summary>
    public static void Offer()
    {
        if (InstalledBrowser.Find() is not { } program) return;
        Browser.DeleteOldProfiles();
        WebViews.Create = () => Create(program);
    }

    public void SetMargins(int left, int top, int right, int bottom)
    {
        m_margins = (left, top, right, bottom);
        (Rect.OffsetMin, Rect.OffsetMax) = (new Vector2(left, bottom), new Vector2(-right, -top));
    }

    public void LoadUrl(string url) => Load(url).Forget(this);

    public void LoadHtml(string html) => Load(html).Forget(this);

    public void Run(string script) => m_page?.Run(script);

    public void Close()
    {
        if (m_isClosed) return;
        m_isClosed = true;
        m_canvas.Object.Destroy();
        Release();
    }

    public void OnPointer(in PointerEvent e)
    {
        switch (e.Kind)
        {
            case PointerKinds.Down or PointerKinds.Up:
                m_isHeld = e.Kind == PointerKinds.Down;
                m_pointer = e.Position;
                Point(m_isHeld ? "mousePressed" : "mouseReleased");
                if (!m_isHeld) Clicked?.Invoke();
                break;
            case PointerKinds.Scroll:
                Point("mouseWheel", -e.Wheel * Notch);
                break;
        }
    }

    protected override void OnUpdate()
    {
        Reshape();
        ShowNext();
        var position = m_isHeld && Input.Touches.Count > 0 ? Input.Touches[0].Position : Input.PointerPosition;
        if (position != m_pointer)
        {
            m_pointer = position;
            Point("mouseMoved");
        }
        // Beside a strip at the edge the game goes on, and what the player types there is none of an advertiser's business.
        if (!m_cover.Enabled) return;
        foreach (var (key, known) in PageKey.All)
        {
            if (Input.WentDown(key)) m_page?.Press(known, isDown: true);
            if (Input.WentUp(key)) m_page?.Press(known, isDown: false);
        }
        if (Input.TypedText.Length > 0) m_page?.Type(Input.TypedText);
    }

    protected override void OnDestroy()
    {
        m_isClosed = true;
        Release();
    }

    private static PageView Create(string program)
    {
        var root = new SceneObject("PageView", transform: new RectTransform());
        root.Keep();
        var canvas = root.AddComponent<Canvas>();
        var place = new RectTransform();
        place.Fill();
        var view = new SceneObject("Page", root.Transform, place).AddComponent<PageView>();
        (view.m_program, view.m_canvas, view.m_surface) = (program, canvas, view.Object.AddComponent<TextureImage>());
        view.m_surface.Color = Color.Black;
        view.m_cover = view.Object.AddComponent<ScreenCover>();
        root.SetActive(false);
        return view;
    }

    private async Task Load(string address)
    {
        // The browser works in real time. This keeps the game time of a fast script from running ahead of it.
        m_work = BackgroundWork.Begin();
        try
        {
            var page = await BackgroundWork.Run(() => BrowserPage.Open(m_program, address));
            if (m_isClosed)
            {
                page.Dispose();
                return;
            }
            m_page = page;
            page.MessageReceived += message => MainThread.Post(() => Hear(message));
            page.Drawn += picture =>
            {
                if (Interlocked.Exchange(ref m_next, picture) is { } missed) page.TakeBack(missed);
            };
            page.Gone += () => MainThread.Post(() => Fail("The page is gone"));
            Reshape();
            await BackgroundWork.Run(() => page.Load(address));
        }
        catch (Exception e)
        {
            // Whatever goes wrong in the browser only costs this page; the game goes on.
            Fail(e.Message);
            return;
        }
        if (m_isClosed) return;
        EngineLog.Info("A page is ready.");
        m_isLoaded = true;
        PageLoaded?.Invoke();
        Reshape();
    }

    private void Hear(string message)
    {
        if (m_isClosed) return;
        EngineLog.Info("A page says " + message);
        MessageReceived?.Invoke(message);
    }

    private void Fail(string reason)
    {
        if (m_isClosed) return;
        EngineLog.Warning("A page can't be shown: " + reason);
        Close();
        Failed?.Invoke();
    }

    /// <summary>Tells the browser how large the page is, and whether it is visible.</summary>
    private void Reshape()
    {
        if (m_page == null) return;
        // Before the window is shown its size can be 0.
        var (width, height) = ((int)Screen.Width - m_margins.Left - m_margins.Right, (int)Screen.Height - m_margins.Top - m_margins.Bottom);
        var shape = (Math.Max(width, 1), Math.Max(height, 1), Screen.PixelsPerUnit, IsVisible);
        if (m_isFrozen != (m_isLoaded && !IsVisible)) m_page.Freeze(m_isFrozen = !m_isFrozen);
        if (shape == m_shape) return;
        m_shape = shape;
        // Margins and sizes of pages count in units of the screen.
        m_canvas.ReferenceSize = Screen.Size;
        m_cover.Enabled = m_margins == default;
        m_page.Resize(m_shape.Width, m_shape.Height, m_shape.Scale, m_shape.IsShown);
        if (m_shape.IsShown) m_work ??= BackgroundWork.Begin();
        else EndWork();
    }

    private void ShowNext()
    {
        if (Interlocked.Exchange(ref m_next, null) is not { } picture) return;
        if (m_texture is { } texture && (texture.Width, texture.Height) == (picture.Width, picture.Height))
        {
            texture.Update(0, 0, picture.Width, picture.Height, picture.Pixels);
        }
        else
        {
            m_texture?.Dispose();
            (m_surface.Texture, m_surface.Color) = (m_texture = new Texture(picture), Color.White);
        }
        m_page?.TakeBack(picture);
    }

    private void Point(string kind, float wheel = 0)
    {
        if (m_page == null || !HitTest.ToLocal(Rect, m_pointer, out var local)) return;
        m_page.Point(kind, local.X - Rect.Rect.X, Rect.Rect.Y + Rect.Rect.Height - local.Y, m_isHeld, wheel);
    }

    private void Release()
    {
        m_page?.Dispose();
        m_page = null;
        EndWork();
        m_texture?.Dispose();
        m_texture = null;
    }

    private void EndWork()
    {
        m_work?.Dispose();
        m_work = null;
    }
}
