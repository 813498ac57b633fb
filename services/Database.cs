using Microsoft.Data.Sqlite;

namespace Quarry.Services;

/// <summary>The one database file of all servers. Each server creates its own tables.</summary>
public sealed class Database(string path) : IDisposable
{
    private readonly string m_connection = new SqliteConnectionStringBuilder { DataSource = path, DefaultTimeout = 10 }.ToString();

    /// <summary>Runs a statement with its values as $1, $2, ... and gives the number of changed rows.</summary>
    public int Execute(string sql, params ReadOnlySpan<object?> values)
    {
        using var connection = Open();
        using var command = Create(connection, sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The rows of a query, each as its column values.</summary>
    public List<object[]> Query(string sql, params ReadOnlySpan<object?> values)
    {
        using var connection = Open();
        using var command = Create(connection, sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<object[]>();
        while (reader.Read())
        {
            var row = new object[reader.FieldCount];
            reader.GetValues(row);
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>
    /// Returns when all changes are on the disk; other calls go on meanwhile. Without it a killed process loses nothing, but a
    /// power cut may take the changes of the last seconds.
    /// </summary>
    public void Flush() => Query("PRAGMA wal_checkpoint(PASSIVE)");

    public void Dispose()
    {
        using var connection = new SqliteConnection(m_connection);
        SqliteConnection.ClearPool(connection);
    }

    private SqliteConnection Open()
    {
        var connection = new SqliteConnection(m_connection);
        connection.Open();
        // Without this, every change waits until it is on the disk, and all other calls wait for that change: for seconds on a busy
        // machine.
        // And without "secure_delete", the addresses of deleted players would stay in the free parts of the file.
        // Changes first go into a file of their own. By default they stay there until it has 4 MB, which is more than the room that is kept
        // for a full disk.
        const string Settings = "PRAGMA synchronous = NORMAL; PRAGMA secure_delete = ON; PRAGMA wal_autocheckpoint = 100";
        try
        {
            using var command = Create(connection, Settings, []);
            command.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            // Windows lets nobody replace a damaged file that is still open.
            connection.Dispose();
            throw;
        }
    }

    private static SqliteCommand Create(SqliteConnection connection, string sql, ReadOnlySpan<object?> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
