using Quarry.App;
using Quarry.Engine;

namespace Quarry.Client.Tests.Content;

public class ContentCheckTests
{
    [Fact]
    public void EverySceneTemplateAndDataAssetIsSound()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote"));
        var source = Path.GetFullPath(Path.Combine(Application.ContentPath, "../../content"));
        Assert.Equal([], ContentCheck.Run(source).Select(m => m.Message));
    }
}
