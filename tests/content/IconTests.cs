using System.Security.Cryptography;
using Quarry.Builder.Icons;

namespace Quarry.Content.Tests;

public sealed class IconTests
{
    [Fact]
    public void Pictures_of_things_are_the_same_every_time()
    {
        var first = Take();

        Assert.NotEmpty(first);
        Assert.Equal(first, Take());

        static List<string> Take() => [.. new IconGenerator().Make().Select(i => i.Address + " " + Convert.ToHexString(SHA256.HashData(i.Data)))];
    }
}
