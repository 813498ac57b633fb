using Quarry.App;
using Quarry.Engine;

namespace Quarry.Client.Tests.Flow;

public class SecondStartTests
{
    /// <summary>He was told that the game doesn't answer, while its window was just opening.</summary>
    [Fact]
    public void Whoever_starts_the_game_again_before_its_window_is_open_is_answered()
    {
        if (OperatingSystem.IsWindows()) return;
        var (folder, dataPath) = (Directory.CreateTempSubdirectory("quarry"), Application.DataPath);
        Application.DataPath = folder.FullName;
        try
        {
            SecondStart.Ask();
            using var game = new SecondStart();
            Assert.True(game.HasAsked());
            Assert.True(SecondStart.IsAnswered());
        }
        finally
        {
            Application.DataPath = dataPath;
            folder.Delete(recursive: true);
        }
    }
}
