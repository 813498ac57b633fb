using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Builder;

public static class Program
{
    /// <summary>pack SOURCE TARGET</summary>
    public static int Main(string[] args)
    {
        if (args is not ["pack", var source, var target])
        {
            Console.Error.WriteLine("usage: builder pack SOURCE TARGET");
            return 2;
        }
        try
        {
            Packer.Pack(source, target);
            return 0;
        }
        catch (Exception e) when (e is ContentException or InvalidOperationException)
        {
            // In the form in which builds show errors.
            Console.Error.WriteLine(e is ContentException c ? $"{c.File}({c.Line}): error : {c.Reason}" : $"error : {e.Message}");
            return 1;
        }
    }
}
