using Quarry.Engine;

namespace AV.Q4.Client.Content;

/// <summary>A scene on its way: read at once, shown as soon as the one who watches it allows it.</summary>
public sealed class AsyncSceneLoadingContent : IAsyncSceneLoading
{
    public AsyncSceneLoadingContent(string address) => Completion = Load(address);

    public Task Completion { get; }

    public float progress { get; private set; }

    public bool readyToContinue => progress >= 1;

    public bool allowSceneActivation { get; set; }

    public bool isDone => Completion.IsCompleted;

    private async Task Load(string address)
    {
        await Wait.Frame();
        var content = await Assets.LoadAsync<SceneContent>(address)
            ?? throw new FileNotFoundException($"There is no scene \"{address}\"", address);
        Assets.TidyUp();
        progress = 1;
        await Wait.Until(() => allowSceneActivation);
        try
        {
            Scenes.Replace(content.Name, content.Roots);
        }
        finally
        {
            // The scene's objects are in use now and can't serve again, so the next visit has to read the file anew.
            Assets.Release(content);
        }
    }
}
