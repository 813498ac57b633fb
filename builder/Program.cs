using Quarry.Builder.Licenses;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder;

public static class Program
{
    /// <summary>pack SOURCE TARGET, or licenses TARGET LIST with a file that names libraries, one a line</summary>
    public static int Main(string[] args)
    {
        try
        {
            switch (args)
            {
                case ["pack", var source, var target]:
                    Packer.Pack(source, target);
                    return 0;
                case ["licenses", var target, var list]:
                    LicenseList.Write(target, File.ReadLines(list));
                    return 0;
                default:
                    Console.Error.WriteLine("usage: builder pack SOURCE TARGET | licenses TARGET LIST");
                    return 2;
            }
        }
        catch (Exception e) when (e is ContentException or InvalidOperationException)
        {
            // In the form in which builds show errors.
            Console.Error.WriteLine(e is ContentException c ? $"{c.File}({c.Line}): error : {c.Reason}" : $"error : {e.Message}");
            return 1;
        }
    }
}
