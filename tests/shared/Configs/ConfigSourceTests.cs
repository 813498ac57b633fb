/*
 * Tests how the text of a config is found in folders on the disk. A ConfigProvider asks its
 * FolderSources in the order given and takes the first answer that isn't null. The cases write
 * small files below a temporary folder of their own, point sources at its subfolders and compare
 * the texts that come back.
 */
using AV.Q4.Shared.Configs;

namespace Quarry.Shared.Tests.Configs;

public sealed class ConfigSourceTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class for each case, so no case sees the files of another, and Dispose
    /// removes the folder after each one.
    /// </summary>
    private readonly string m_root = Directory.CreateTempSubdirectory("configs").FullName;

    public void Dispose() => Directory.Delete(m_root, recursive: true);

    [Fact]
    public void The_first_source_that_has_a_file_wins_even_with_an_empty_one()
    {
        // The files end in .json.txt but are asked for as .json, so the source itself has to add
        // the .txt.
        Write("new/Shop.json.txt", "downloaded");
        Write("new/Locations/Home.json.txt", "");
        Write("old/Shop.json.txt", "built in");
        Write("old/Quests.json.txt", "built in");
        Write("old/Locations/Home.json.txt", "built in");
        var provider = new ConfigProvider(Source("new"), Source("old"));
        // The third answer is the empty file from the new folder, which hides the filled one in
        // the old folder. Only Gone.json, which neither folder has, gives null.
        Assert.Equal("downloaded, built in, , none", Ask("Shop.json", "Quests.json", "Locations/Home.json", "Gone.json"));

        // The same provider must now fall back to the old folder, so it may not hold on to an
        // earlier answer or list of files.
        File.Delete(Path.Combine(m_root, "new/Shop.json.txt"));
        Assert.Equal("built in", Ask("Shop.json"));

        // Null becomes a word of its own, because string.Join would show null and an empty text
        // alike.
        string Ask(params string[] names) => string.Join(", ", names.Select(n => provider.GetText(n) ?? "none"));
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("..\\secret")]
    [InlineData("Locations/../../secret")]
    [InlineData("../configs2/secret")]
    public void A_name_never_leads_out_of_the_folder(string name)
    {
        // The files that the names point at do exist, so null means that the name was refused and
        // not that nothing was there. The folder configs2 begins with the name of the source's own
        // folder, so comparing the beginnings of the paths as plain text would not tell them
        // apart.
        Write("secret.txt", "secret");
        Write("configs2/secret.txt", "secret");
        // This creates the Locations folder, so that a path which goes into it and up again can be
        // followed.
        Write("configs/Locations/Home.json.txt", "");
        Assert.Null(Source("configs").GetText(name));
        // Path.Combine drops its first part when the second is a full path, so a full path needs a
        // case of its own.
        Assert.Null(Source("configs").GetText(Path.Combine(m_root, "secret")));
    }

    private FolderSource Source(string folder) => new(Path.Combine(m_root, folder));

    private void Write(string name, string text)
    {
        var path = Path.Combine(m_root, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
