using Microsoft.Data.Sqlite;

namespace Quarry.Services;

/// <summary>
/// The file behind <see cref="Database"/>. Nothing else holds what the player owns, so a copy lies beside the file and takes
/// over when the file is damaged or gone. Whatever else keeps the file from being opened, such as a full disk, is an error that
/// changes nothing: the next attempt finds everything as it was.
/// </summary>
internal static class DatabaseFile
{
    private const string Copy = ".copy";
    private const string Next = ".new";
    private const string Aside = ".damaged";
    private const int Room = 1 << 20;

    // What SQLite answers.
    private const int NotPermitted = 3;
    private const int ReadOnly = 8;
    private const int Corrupt = 11;
    private const int CannotOpen = 14;
    private const int NotADatabase = 26;

    /// <summary>After a sudden end of the program, "-wal" holds the latest changes.</summary>
    private static readonly string[] s_parts = ["", "-wal", "-shm"];

    public static Database Open(string path)
    {
        var database = TryOpen(path);
        if (database != null && HasContent(database)) return database;
        database?.Dispose();
        // The file itself comes first: if it only belongs to another user, it is whole, and newer than the copy.
        if (TryReplace(path, path) || TryReplace(path, path + Copy)) return new Database(path);
        if (database == null) SetAside(path);
        return new Database(path);
    }

    /// <summary>
    /// Lets both files of the database grow beyond what they hold, so that saves still fit when the disk is full. The
    /// second one, which holds the latest changes, begins anew: whatever stood in it is gone.
    /// </summary>
    public static void KeepRoom(Database database)
    {
        try
        {
            database.Query("PRAGMA wal_checkpoint(TRUNCATE)");
            database.Execute("CREATE TABLE IF NOT EXISTS room (filling BLOB)");
            database.Execute("INSERT INTO room VALUES (zeroblob($1))", Room);
            database.Flush();
            database.Execute("DROP TABLE room");
            database.Flush();
        }
        catch (SqliteException e)
        {
            Console.WriteLine($"There is no room to spare: {e.Message}");
        }
    }

    /// <summary>Copies the present content of the file. A later start that finds the file damaged goes on from this copy.</summary>
    public static bool TryKeepCopy(Database database, string path)
    {
        try
        {
            File.Delete(path + Copy + Next);
            database.Execute("VACUUM INTO $1", path + Copy + Next);
            File.Move(path + Copy + Next, path + Copy, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"There is no new copy of {path}: {e.Message}");
            return false;
        }
    }

    public static void ChangeCopy(string path, List<(string Sql, object?[] Values)> statements)
    {
        if (statements.Count == 0 || !File.Exists(path + Copy)) return;
        using var copy = new Database(path + Copy);
        try
        {
            foreach (var (sql, values) in statements) copy.Execute(sql, values);
        }
        catch (SqliteException e)
        {
            Console.WriteLine($"{path}{Copy} still holds what was deleted: {e.Message}");
        }
    }

    /// <summary>Deletes a file that was damaged and had no copy. Until then, somebody may still find something in it.</summary>
    public static void ForgetDamaged(string path)
    {
        try
        {
            foreach (var part in s_parts) File.Delete(path + Aside + part);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"{path}{Aside} can't be deleted: {e.Message}");
        }
    }

    /// <summary>Null when there is no such file, when it is damaged, or when this user may not write to it.</summary>
    private static Database? TryOpen(string path)
    {
        if (!File.Exists(path)) return null;
        var database = new Database(path);
        try
        {
            if (database.Query("PRAGMA quick_check") is [["ok"]])
            {
                // Only a write shows whether the file may be written to.
                database.Execute("PRAGMA user_version = 1");
                return database;
            }
        }
        catch (SqliteException e) when (e.SqliteErrorCode is NotPermitted or ReadOnly or Corrupt or CannotOpen or NotADatabase)
        {
            Console.WriteLine($"{path}: {e.Message}");
        }
        catch
        {
            database.Dispose();
            throw;
        }
        database.Dispose();
        return null;
    }

    private static bool HasContent(Database database) => database.Query("SELECT 1 FROM sqlite_master LIMIT 1").Count > 0;

    /// <summary>Puts the content of another file in the place of this one, but only once all of it is there and whole.</summary>
    private static bool TryReplace(string path, string source)
    {
        if (!File.Exists(source)) return false;
        var next = path + Next;
        try
        {
            // Only the content is copied: a copy of the whole file would keep the rights that made it unusable.
            foreach (var part in s_parts) File.Delete(next + part);
            foreach (var part in s_parts[..2].Where(p => File.Exists(source + p)))
            {
                File.WriteAllBytes(next + part, File.ReadAllBytes(source + part));
            }
            using (var database = TryOpen(next))
            {
                if (database == null || !HasContent(database)) return false;
                // Brings everything into the one file that is moved.
                database.Query("PRAGMA journal_mode = DELETE");
            }
            Console.WriteLine($"{path} can't be used. {source} takes its place.");
            if (Directory.Exists(path)) SetAside(path);
            foreach (var part in s_parts[1..]) File.Delete(path + part);
            File.Move(next, path, overwrite: true);
            return true;
        }
        finally
        {
            foreach (var part in s_parts) File.Delete(next + part);
        }
    }

    private static void SetAside(string path)
    {
        if (Directory.Exists(path)) Directory.Move(path, $"{path}{Aside}-{Guid.NewGuid():N}");
        foreach (var part in s_parts.Where(p => File.Exists(path + p))) File.Move(path + part, path + Aside + part, overwrite: true);
    }
}
