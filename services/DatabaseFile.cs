using System.Text;
using Microsoft.Data.Sqlite;

namespace Quarry.Services;

/// <summary>
/// The file behind <see cref="Database"/>. Nothing else holds what the player owns, so a copy lies beside the file and takes
/// over when the file is damaged, empty or gone. If all tables of a damaged file can still be read, what is whole in them comes along. Each takes
/// the other's place only through <see cref="TryReplace"/>, so that nothing good is ever given up for something worse. Whatever else keeps
/// the file from being opened, such as a full disk, is an error that changes nothing: the next attempt finds everything as it was.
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
    private const int Full = 13;
    private const int CannotOpen = 14;
    private const int NotADatabase = 26;
    private const int CannotRead = 266;
    private const int TooShort = 522;
    private const int DamagedFileSystem = 8458;

    // What the system answers when the disk has lost a part of a file.
    private const int DamagedDisk = 5;
    private const int DamagedDiskOnWindows = 23;

    /// <summary>
    /// After a sudden end of the program, "-wal" holds the latest changes. "-journal" undoes a change that was cut off, even in another file
    /// that has taken the name since.
    /// </summary>
    private static readonly string[] s_parts = ["", "-wal", "-journal", "-shm"];

    /// <summary>The tables of players, each with the column that holds what a player owns, as JSON.</summary>
    private static readonly (string Table, string Column)[] s_players = [("cloud_documents", "fields"), ("hub_players", "record")];

    /// <summary>What a file is good for, from the worst to the best.</summary>
    private enum Worth
    {
        /// <summary>It is gone or damaged, or this user may not write to it.</summary>
        Nothing,

        /// <summary>It is whole, but knows no player.</summary>
        Empty,

        /// <summary>Players can be read, but an index or somebody's record is damaged.</summary>
        Damaged,

        Players,
    }

    public static Database Open(string path)
    {
        var database = new Database(path);
        var worth = File.Exists(path) ? Rate(database, path) : Worth.Nothing;
        if (worth == Worth.Players) return database;
        database.Dispose();
        // The file itself comes first: if it only belongs to another user, it is whole, and newer than the copy. So is all that can still be
        // read in a damaged one, also where the check itself breaks off.
        var isReplaced = TryReplace(path, path) | (worth != Worth.Empty && TryMerge(path)) | TryReplace(path, path + Copy);
        if (!isReplaced && worth == Worth.Nothing) SetAside(path);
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
    public static void KeepCopy(Database database, string path)
    {
        try
        {
            // Not every damage comes into a new copy, so the database itself is judged first.
            var isAsGood = Rate(database, path) >= Rate(path + Copy);
            if (isAsGood && TryReplace(path + Copy, next => database.Execute("VACUUM INTO $1", next), isNewer: true)) return;
            Console.WriteLine($"{path} is damaged or has lost its players. Its old copy stays.");
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"There is no new copy of {path}: {e.Message}");
        }
    }

    public static void ChangeCopy(string path, string sql, object?[] values)
    {
        if (!File.Exists(path + Copy)) return;
        try
        {
            using var copy = new Database(path + Copy);
            copy.Execute(sql, values);
        }
        catch (SqliteException e)
        {
            Console.WriteLine($"{path}{Copy} can't be changed, and gives way to a new copy: {e.Message}");
            Forget(path + Copy);
        }
    }

    /// <summary>Deletes a file that was damaged and had no copy. Until then, somebody may still find something in it.</summary>
    public static void ForgetDamaged(string path) => Forget(path + Aside);

    private static void Forget(string path)
    {
        try
        {
            foreach (var part in s_parts) File.Delete(path + part);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.WriteLine($"{path} can't be deleted: {e.Message}");
        }
    }

    private static Worth Rate(string path)
    {
        if (!File.Exists(path)) return Worth.Nothing;
        using var database = new Database(path);
        return Rate(database, path);
    }

    /// <summary>
    /// Asks the open database, not the path: if its file was deleted meanwhile, the players in it are whole, and only a new copy can save them.
    /// </summary>
    private static Worth Rate(Database database, string path)
    {
        try
        {
            // The quick check doesn't compare indexes with their tables, and players are found through indexes.
            var isWhole = database.Query("PRAGMA integrity_check") is [["ok"]];
            if (!isWhole && database.Query("PRAGMA quick_check") is not [["ok"]]) return Worth.Nothing;
            // Only a write shows whether the file may be written to.
            database.Execute("PRAGMA user_version = 1");
            var worth = Worth.Empty;
            foreach (var (table, column) in s_players)
            {
                if (database.Query("SELECT 1 FROM sqlite_master WHERE name = $1", table).Count == 0) continue;
                var areReadable = database.Query($"SELECT min(json_valid({column})) FROM {table}")[0][0];
                if (areReadable is DBNull) continue;
                worth = Worth.Players;
                isWhole &= areReadable is 1L;
            }
            return worth == Worth.Players && !isWhole ? Worth.Damaged : worth;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is NotPermitted or ReadOnly or Corrupt or CannotOpen or NotADatabase
            || e.SqliteExtendedErrorCode is CannotRead or TooShort or DamagedFileSystem)
        {
            Console.WriteLine($"{path}: {e.Message}");
            return Worth.Nothing;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    private static bool TryReplace(string path, string source)
    {
        try
        {
            if (!File.Exists(source) || !TryReplace(path, next => CopyContent(source, next), isNewer: false)) return false;
            Console.WriteLine($"{path} couldn't be used. The content of {source} has taken its place.");
            return true;
        }
        catch (IOException e) when (IsDiskDamaged(e))
        {
            Console.WriteLine($"{source}: {e.Message}");
            return false;
        }
    }

    /// <summary>False for other errors: a file that another program holds for a moment is whole.</summary>
    private static bool IsDiskDamaged(IOException e) =>
        (e.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? DamagedDiskOnWindows : DamagedDisk);

    /// <summary>A copy of the whole file would keep the rights that made it unusable.</summary>
    private static void CopyContent(string source, string next)
    {
        foreach (var part in s_parts[..3].Where(p => File.Exists(source + p))) File.WriteAllBytes(next + part, File.ReadAllBytes(source + part));
    }

    /// <summary>Brings what can still be read in a damaged file into its copy, and the copy into its place.</summary>
    private static bool TryMerge(string path)
    {
        try
        {
            if (!File.Exists(path) || !File.Exists(path + Copy) || !TryReplace(path, Merge, isNewer: false)) return false;
            Console.WriteLine($"{path} is damaged. Its copy has taken its place, with all that can still be read in it.");
            return true;
        }
        // Not when the disk is full: with more room, the next attempt brings everything.
        catch (Exception e) when (e is SqliteException { SqliteErrorCode: not Full } || e is IOException disk && IsDiskDamaged(disk))
        {
            Console.WriteLine($"Nothing can be brought from {path} into its copy: {e.Message}");
            return false;
        }

        void Merge(string next)
        {
            CopyContent(path + Copy, next);
            using var database = new Database(next);
            var sql = new StringBuilder("ATTACH $1 AS damaged;");
            // What was published belongs together: files of two versions would be none.
            foreach (var row in database.Query("SELECT name FROM sqlite_master WHERE type = 'table' AND name <> 'config_exports'"))
            {
                var table = (string)row[0];
                var column = s_players.FirstOrDefault(p => p.Table == table).Column;
                var isReadable = column == null ? "TRUE" : $"json_valid({column})";
                // Damaged indexes would hide rows.
                var found = $"INTO {table} SELECT * FROM damaged.{table} NOT INDEXED WHERE {isReadable}";
                // Only players whom the copy knows, too: a name with a wrong letter mustn't push out the right one.
                if (column != null) sql.Append($"INSERT OR REPLACE {found} AND id IN (SELECT id FROM main.{table});");
                sql.Append($"INSERT OR IGNORE {found};");
            }
            database.Execute(sql.Append("DETACH damaged").ToString(), path);
        }
    }

    /// <summary>
    /// The only way in which a file takes the place of another: all of it must be there, and be worth more. If it is newer, it need only
    /// be worth as much.
    /// </summary>
    private static bool TryReplace(string path, Action<string> write, bool isNewer)
    {
        var next = path + Next;
        try
        {
            foreach (var part in s_parts) File.Delete(next + part);
            write(next);
            var old = Rate(path);
            using (var database = new Database(next))
            {
                var worth = Rate(database, next);
                if (worth == Worth.Nothing || worth < old || (worth == old && !isNewer)) return false;
                // Brings everything into the one file that is moved.
                database.Query("PRAGMA journal_mode = DELETE");
            }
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
