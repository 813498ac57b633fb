using Quarry.Engine.Files;

namespace Quarry.Engine.Tests.Files;

public sealed class PreferencesTests : IDisposable
{
    private readonly string m_before = Application.DataPath;
    private readonly string m_folder = Directory.CreateTempSubdirectory("quarry").FullName;

    private readonly string[] m_keys;

    public PreferencesTests()
    {
        Application.DataPath = m_folder;
        m_keys = [Path.Combine(m_folder, "key"), Path.Combine(m_folder, "key.spare")];
    }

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

        foreach (var file in m_keys) File.Delete(file);
        Assert.Equal("", ProtectedText.Reveal(box));
        Assert.Equal("", ProtectedText.Reveal("protected:x"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("empty")]
    [InlineData("zeros")]
    [InlineData("other")]
    [InlineData("folder")]
    public void One_useless_key_is_mended_out_of_the_other(string harm)
    {
        var box = ProtectedText.Protect("secret");
        foreach (var file in m_keys)
        {
            File.Delete(file);
            if (harm == "folder") Directory.CreateDirectory(file);
            else if (harm != "missing") File.WriteAllBytes(file, harm switch { "zeros" => new byte[32], "other" => [.. Enumerable.Repeat((byte)7, 32)], _ => [] });
            Assert.Equal("secret", ProtectedText.Reveal(box));
        }
        Assert.Equal(File.ReadAllBytes(m_keys[0]), File.ReadAllBytes(m_keys[1]));
    }

    [Fact]
    public void A_file_whose_place_is_taken_is_written_all_the_same()
    {
        var file = Path.Combine(m_folder, "preferences.json");
        Directory.CreateDirectory(Path.Combine(file, "full"));
        Assert.Equal(7, Preferences.GetInt("number", 7));
        Preferences.Set("number", 8);
        Restart();
        Assert.Equal(8, Preferences.GetInt("number"));
        Assert.True(Directory.Exists(file + ".damaged"));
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
