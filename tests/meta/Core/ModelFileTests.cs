using System.Text;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Services.FileService;
using Newtonsoft.Json.Linq;

namespace Quarry.Meta.Tests.Core;

public class ModelFileTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("hub").FullName;
    private readonly FilesService m_files;

    public ModelFileTests()
    {
        Hub.CreateModel();
        m_files = new FilesService(m_folder);
    }

    private string File => Path.Combine(m_files.dataFolder, FileNames.MODEL_SETUP_FILE_NAME);

    public void Dispose() => Directory.Delete(m_folder, true);

    [Fact]
    public void The_first_start_writes_what_every_player_begins_with()
    {
        var made = m_files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME);
        var setup = ReadFile()["setupData"]!;
        Assert.Equal("Unnamed", made.setupData.m_modelSnapshot.profile!.name);
        Assert.Equal("""{"level":0,"levelState":0,"exp":0,"clickExp":1,"totalClicks":0,"unclaimedPointsRewards":[]}""",
            setup["m_modelSnapshot"]!["clicker"]!.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal("hub_node", setup["m_coreModuleSetupData"]!["baseTreeIndicatorData"]!["m_children"]![1]!["m_id"]);
        Assert.Null(setup["m_abTestName"]);
    }

    [Fact]
    public void Credentials_are_unreadable_in_the_file_and_come_back()
    {
        var file = new ModelFile { setupData = Hub.CreateSetup() };
        var core = file.setupData.m_coreModuleSetupData;
        (core.m_accessToken, core.m_mainToken, core.m_sessionId, core.m_googleToken, core.m_appleToken) = ("secret1", "secret2", "secret3", "secret4", "secret5");
        core.m_email = "ann@quarry.test";
        m_files.SaveDataInFile(file, FileNames.MODEL_SETUP_FILE_NAME);
        Assert.DoesNotContain("secret", ReadFile().ToString());
        var read = m_files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME).setupData.m_coreModuleSetupData;
        Assert.Equal(("secret1", "secret2", "secret3", "secret4", "secret5"), (read.m_accessToken, read.m_mainToken, read.m_sessionId, read.m_googleToken, read.m_appleToken));
        Assert.Equal("ann@quarry.test", read.m_email);
    }

    [Fact]
    public void Plain_credentials_of_older_files_still_count()
    {
        m_files.SaveDataInFile("""{"setupData":{"m_coreModuleSetupData":{"m_mainToken":"old"}}}""", FileNames.MODEL_SETUP_FILE_NAME);
        Assert.Equal("old", ReadToken());
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("not Base64 at all")]
    [InlineData("e30=")] // {}
    [InlineData("W10=")] // []
    [InlineData("eyJzZXR1cERhdGEiOiA1fQ==")] // {"setupData": 5}
    public void For_a_damaged_file_the_one_before_it_takes_over_and_then_the_default(string damaged)
    {
        foreach (var token in (string[])["first", "second"]) Save(token);
        System.IO.File.WriteAllText(File, damaged);
        Assert.Equal("first", ReadToken());
        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".damaged"));

        Save("third");
        System.IO.File.WriteAllText(File, damaged);
        System.IO.File.WriteAllText(File + ".previous", damaged);
        Assert.Null(ReadToken());
        Save("fourth");
        Assert.Equal("fourth", ReadToken());
    }

    [Fact]
    public void A_write_that_broke_off_halfway_loses_nothing()
    {
        Save("first");
        System.IO.File.Move(File, File + ".previous");
        Assert.Equal("first", ReadToken());
    }

    private void Save(string token)
    {
        var file = new ModelFile { setupData = Hub.CreateSetup() };
        file.setupData.m_coreModuleSetupData.m_mainToken = token;
        m_files.SaveDataInFile(file, FileNames.MODEL_SETUP_FILE_NAME);
    }

    /// <summary>Reads the file as the start does, and makes a model of it.</summary>
    private string? ReadToken()
    {
        var setup = m_files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME).setupData;
        setup.m_modelSnapshot ??= Hub.CreateSetup().m_modelSnapshot;
        return new Model(setup).mainToken.Value;
    }

    private JObject ReadFile() => JObject.Parse(Encoding.UTF8.GetString(Convert.FromBase64String(System.IO.File.ReadAllText(File))));
}
