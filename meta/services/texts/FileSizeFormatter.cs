namespace Ambervale.Lodestar.Services;

public static class FileSizeFormatter
{
    private static readonly string[] m_units = ["B", "KB", "MB", "GB"];

    public static string Format(long bytes)
    {
        if (bytes == 0) return "0 B";
        var (value, unit) = ((decimal)bytes, 0);
        while (value >= 1024 && unit < m_units.Length - 1)
        {
            value /= 1024;
            unit++;
        }
        return value.ToString("0.##") + m_units[unit];
    }
}
