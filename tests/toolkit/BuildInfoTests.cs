/*
 * Checks how BuildInfo, which keeps its values in static members, parses lines of the form key =
 * value and prints them.
 */
using AV.BuildUtils;

namespace Quarry.Toolkit.Tests;

public class BuildInfoTests
{
    [Fact]
    public void Lines_fill_the_fields_they_name_and_leave_out_what_does_not_fit()
    {
        BuildInfo.Read("m_bundleVersion = 1.2.3\r\nno value\nm_buildNumber=45\nm_buildDefines = A|B\nm_buildJob = a = b\nunknown = 1");
        Assert.Equal("1.2.3 #45 N/A  |  A, B", BuildInfo.AsString());
        Assert.Equal("a = b", BuildInfo.buildJob);
        // A second read overwrites the first: a bad number becomes 0, an empty version N/A.
        BuildInfo.Read("m_buildNumber = abc\nm_buildDefines =\nm_bundleVersion =");
        Assert.Equal("N/A #0 N/A", BuildInfo.AsString());
    }
}
