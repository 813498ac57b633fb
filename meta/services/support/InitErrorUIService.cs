using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;
using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services;

/// <summary>
/// Builds the one piece of interface that is there even when the hub can't start: it comes with the program and outlives
/// the host's scenes.
/// </summary>
public sealed class InitErrorUIService
{
    private const string CANVAS_PATH = "Prefabs/SupportRequestCanvas/SupportRequestCanvas";

    private bool m_isInited;
    private Canvas? m_canvas;

    /// <returns>False when the canvas can't be used.</returns>
    public async Task<bool> CreateUI(SupportFormSources sources)
    {
        if (m_isInited)
        {
            LogError("Service already inited");
            return false;
        }
        // The form may be open since an earlier attempt, and the player be writing in it.
        if (Scenes.Find<ReportToSupportFormView>() is { } known)
        {
            known.Init(sources);
            return m_isInited = true;
        }
        m_canvas = await CreateView<Canvas>(CANVAS_PATH);
        var form = m_canvas?.GetComponentInChildren<ReportToSupportFormView>(includeInactive: true);
        if (form == null || m_canvas!.GetComponentInChildren<InitErrorNoticeViewScreen>(includeInactive: true) == null)
        {
            LogError("Cant create some views");
            m_canvas?.Object.Destroy();
            return false;
        }
        form.Init(sources);
        m_canvas.Object.Keep();
        return m_isInited = true;
    }

    private static async Task<T?> CreateView<T>(string path, Transform? parent = null) where T : Component
    {
        if (await Assets.LoadAsync<SceneObject>(path) is not { } template)
        {
            LogError("Cant find resource on path " + path);
            return null;
        }
        var view = template.Clone(parent);
        if (view.GetComponent<T>() is { } component) return component;
        LogError($"Cant find {typeof(T).Name} component on instanced obj");
        view.Destroy();
        return null;
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(InitErrorUIService));
}
