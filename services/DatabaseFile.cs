using Microsoft.Data.Sqlite;

namespace Quarry.Services;

/// <summary>
/// The file behind <see cref="Database"/>. Nothing else holds what the player owns, so a copy lies beside the file and takes
/// over when the file is damaged, gone or can't be written.
/// </summary>
internal static class DatabaseFile
{
    private const string Copy = ".copy";
    private const string Aside = ".damaged";

    /// <summary>After a sudden end of the program, "-wal" holds the latest changes.</summary>
    private static readonly string[] s_parts = ["", "-wal", "-shm"];

    public static Database Open(string path)
    {
        if (TryOpen(path) is { } whole) return whole;
        var hadFile = File.Exists(path);
        if (hadFile) Console.WriteLine($"{path} can't be used and was set aside.");
        foreach (var part in s_parts) File.Delete(path + Aside + part);
        foreach (var part in s_parts.Where(p => File.Exists(path + p))) File.Move(path + part, path + Aside + part);
        if (Directory.Exists(path)) Directory.Move(path, $"{path}{Aside}-{Guid.NewGuid():N}");
        // The file that was just put aside comes first: if it only belonged to another user, it is whole, and newer than the copy.
        foreach (var source in (string[])[path + Aside, path + Copy])
        {
            if (Restore(source, path) && TryOpen(path) is { } restored) return restored;
            foreach (var part in s_parts) File.Delete(path + part);
        }
        return new Database(path);
    }

    /// <summary>Copies the present content of the file. A later start that finds the file damaged goes on from this copy.</summary>
    public static void KeepCopy(Database database, string path)
    {
        try
        {
            File.Delete(path + Copy + ".new");
            database.Execute("VACUUM INTO $1", path + Copy + ".new");
            File.Move(path + Copy + ".new", path + Copy, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"There is no new copy of {path}: {e.Message}");
        }
    }

    /// <summary>Null when there is nothing in the file, or when it can't be read and written whole.</summary>
    private static Database? TryOpen(string path)
    {
        if (!File.Exists(path)) return null;
        var database = new Database(path);
        try
        {
            var isWhole = database.Query("PRAGMA quick_check") is [["ok"]] && database.Query("SELECT 1 FROM sqlite_master LIMIT 1").Count > 0;
            // Only a write shows whether the file may be written to.
            database.Execute("PRAGMA user_version = 1");
            if (isWhole) return database;
        }
        catch (SqliteException e)
        {
            Console.WriteLine($"{path}: {e.Message}");
        }
        database.Dispose();
        return null;
    }

    private static bool Restore(string source, string path)
    {
        try
        {
            // Only the content is copied: a copy of the whole file would keep the rights that made it unusable.
            foreach (var part in s_parts.Where(p => File.Exists(source + p))) File.WriteAllBytes(path + part, File.ReadAllBytes(source + part));
            return File.Exists(source);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
