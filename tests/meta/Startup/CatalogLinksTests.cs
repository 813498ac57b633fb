using Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

namespace Quarry.Meta.Tests.Startup;

public class CatalogLinksTests
{
    [Theory]
    [InlineData("2022.3", "2021.3-2022.x", "2022.1-2023.x", 0)]
    [InlineData("2023.1.5", "2021.3-2022.x", "2022.1-2023.x", 1)]
    [InlineData("2022.9", "2022", "2022.x-2022.x", 1)]
    [InlineData("2022.1", "2022.y-2023.x", "2022.1-2022.1", 1)]
    [InlineData("2021.2", "2021.3-2022.x", "2022.1-2023.x", -1)]
    [InlineData("2022.x", "2022.x-2022.x", "2021.x-2023.x", -1)]
    public void The_first_interval_that_holds_the_engine_counts(string engine, string first, string second, int found)
    {
        string[] links = ["one", "two"];
        Assert.Equal(links.ElementAtOrDefault(found), CatalogLinks.FindCurrentCatalogLink(new() { [first] = "one", [second] = "two" }, engine));
    }
}
