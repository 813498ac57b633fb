using Microsoft.Data.Sqlite;

namespace Quarry.Services.Tests;

public class DatabaseTests
{
    /// <summary>Windows lets nobody replace an open file, so the player's last copy could never take the place of a damaged one.</summary>
    [Fact]
    public void A_file_that_cant_be_read_is_closed_again()
    {
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, [.. Enumerable.Repeat((byte)7, 32)]);
        using (var database = new Database(path)) Assert.Throws<SqliteException>(() => database.Query("SELECT 1"));
        if (OperatingSystem.IsLinux())
            Assert.DoesNotContain(path, Directory.GetFiles("/proc/self/fd").Select(file => new FileInfo(file).LinkTarget));
        File.Delete(path);
    }
}
