using Quarry.Engine.Files;
using Xunit;

namespace Quarry.Engine.Tests.Files;

public sealed class PreferencesTests : IDisposable
{
    private readonly string m_before = Application.DataPath;
    private readonly string m_folder = Directory.CreateTempSubdirectory("quarry").FullName;

    public PreferencesTests() => Application.DataPath = m_folder;

    public void Dispose()
    {
        Application.DataPath = m_before;
        _ = Preferences.Has("");
        Directory.Delete(m_folder, recursive: true);
    }

    [Fact]
    public void Values_survive_a_restart_and_a_damaged_file_is_an_empty_one()
    {
        Preferences.Set("name", "a \"b\"\nc");
        Preferences.Set("number", -5);
        Preferences.Set("volume", 0.25f);
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Restart();
        Assert.Equal(("a \"b\"\nc", -5, 0.25f, false), (Preferences.GetString("name"), Preferences.GetInt("number"), Preferences.GetFloat("volume"), Preferences.Has("gone")));

        Restart(() => File.WriteAllText(Path.Combine(m_folder, "preferences.json"), "{\"name\":"));
        Assert.Equal(7, Preferences.GetInt("number", 7));
        Preferences.Set("number", 8);
        Restart();
        Assert.Equal(8, Preferences.GetInt("number"));
    }

    [Fact]
    public void Protected_text_is_unreadable_without_the_key()
    {
        var box = ProtectedText.Protect("secret");
        Assert.DoesNotContain("secret", box);
        Assert.NotEqual(box, ProtectedText.Protect("secret"));
        Assert.Equal("secret", ProtectedText.Reveal(box));
        Assert.Equal("written plainly", ProtectedText.Reveal("written plainly"));

        // One damaged file is mended out of the other.
        var keys = (string[])[Path.Combine(m_folder, "key"), Path.Combine(m_folder, "key.spare")];
        foreach (var file in keys)
        {
            File.WriteAllText(file, "");
            Assert.Equal("secret", ProtectedText.Reveal(box));
        }

        Array.ForEach(keys, File.Delete);
        Assert.Equal("", ProtectedText.Reveal(box));
        Assert.Equal("", ProtectedText.Reveal("protected:x"));
    }

    private void Restart(Action? meanwhile = null)
    {
        var other = Directory.CreateTempSubdirectory("quarry").FullName;
        Application.DataPath = other;
        _ = Preferences.Has("");
        meanwhile?.Invoke();
        Application.DataPath = m_folder;
        Assert.False(Preferences.Has("none"));
        Directory.Delete(other, recursive: true);
    }
}
