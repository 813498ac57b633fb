namespace Quarry.Services;

/// <summary>
/// The config files that the game may download: those of a folder, read anew for every start of a game, and over them what
/// was published and exported.
/// </summary>
public sealed class Configs
{
    private readonly LocalServicesOptions m_options;
    private readonly Database m_database;

    public Configs(LocalServicesOptions options, Database database)
    {
        (m_options, m_database) = (options, database);
        database.Execute("""
            CREATE TABLE IF NOT EXISTS config_drafts (version TEXT, name TEXT, content TEXT NOT NULL, PRIMARY KEY (version, name));
            CREATE TABLE IF NOT EXISTS config_exports (name TEXT PRIMARY KEY, content TEXT NOT NULL);
            """);
    }

    public List<ConfigFile> GetAll()
    {
        var files = Directory.Exists(m_options.ConfigPath) ? ConfigFile.ReadFolder(m_options.ConfigPath).ToDictionary(f => f.Name) : [];
        foreach (var row in m_database.Query("SELECT name, content FROM config_exports"))
        {
            files[(string)row[0]] = new ConfigFile((string)row[0], (string)row[1]);
        }
        return [.. files.Values];
    }

    public void Publish(string version, string name, string content) =>
        m_database.Execute("INSERT OR REPLACE INTO config_drafts VALUES ($1, $2, $3)", version, name, content);

    /// <summary>Makes a published version the one that games get.</summary>
    public void Export(string version) => m_database.Execute("""
        BEGIN;
        DELETE FROM config_exports;
        INSERT INTO config_exports SELECT name, content FROM config_drafts WHERE version = $1;
        COMMIT;
        """, version);
}
