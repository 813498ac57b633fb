namespace AV.Q4.Client.Core.Animation.Instances;

/// <summary>The number by which crowd files, meshes and bones are known; the same in every run and on every machine.</summary>
public static class NameHash
{
    public static int Of(string text)
    {
        var (odd, even) = (5381, 5381);
        for (var i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0) odd = Add(odd, text[i]);
            else even = Add(even, text[i]);
        }
        return unchecked(odd + even * 1566083941);
    }

    private static int Add(int hash, char next) => unchecked((hash << 5) + hash ^ next);
}
