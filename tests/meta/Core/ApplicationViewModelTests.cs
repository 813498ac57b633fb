/*
 * Tests the application's view model with a real model and real file storage in a temporary
 * folder, but with a scripted server that records what is sent. Commands and model values are set
 * as the host would set them, and the results are read from the saved file, the sent commands or
 * the running clock. The constructor wires everything by hand, with the one model and the one
 * server filling several roles.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Core;

public sealed class ApplicationViewModelTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("hub").FullName;
    private readonly Model m_model;
    private readonly FilesService m_files;
    private readonly ScriptedServer m_server = new("ok ok ok");
    private readonly ApplicationViewModel m_application;

    public ApplicationViewModelTests()
    {
        m_model = Hub.CreateModel();
        EngineParts.Start();
        m_files = new FilesService(m_folder);
        ICommandFactory factory = new CommandFactory(m_model);
        var queue = new MainCommandHandler(new LocalCommandsHandler(), m_model, m_model, m_server, m_server, factory, m_server, new CommandLocker());
        m_application = new ApplicationViewModel(
            m_model, m_files, new NoConfigs(), new SpriteLoaderService(1), queue, factory, m_model, new ModelSetupDataHelper(m_model, m_model));
    }

    public void Dispose() => Directory.Delete(m_folder, true);

    [Fact]
    public void Looking_away_saves_and_pauses_and_coming_back_asks_for_news()
    {
        m_model.UpdateModel(Hub.Read("""{ "tutorials": { "map": { "t": { "step": "start", "finished": false } } } }"""), 0);
        // True means that the focus is there. As it wasn't lost before, nothing is sent.
        m_application.applicationLostFocusCommand.Execute(true);
        Assert.Empty(m_server.Sent);
        // Losing the focus cancels the model's token and writes the file.
        m_application.applicationLostFocusCommand.Execute(false);
        Assert.True(m_model.cancellationTokenSource.IsCancellationRequested);
        // The file has "none" although the model's step is "start"; the step is saved once
        // setMetaVisibility was executed with true, as the end of the test shows.
        Assert.Equal("none", ReadTutorial());
        m_application.applicationLostFocusCommand.Execute(true);
        // Only the return after a real loss asks the server for the player.
        Assert.Equal(["get-player"], m_server.Sent);

        m_application.setMetaVisibility.Execute(true);
        m_application.applicationLostFocusCommand.Execute(false);
        Assert.Equal("start", ReadTutorial());
    }

    [Fact]
    public void Whoever_has_signed_in_is_found_again_after_a_crash()
    {
        m_model.ApplyTokens("access", "main", "session");
        m_model.ApplyAccountInfo(new RegisterAVAccountResponseData { id = "a1" });
        // No focus command was executed, so the token must have been saved when the model took the
        // data. That is what makes it survive a crash.
        Assert.Equal("main", m_files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME).setupData.m_coreModuleSetupData.m_mainToken);
    }

    [Fact]
    public void The_clock_is_set_once_and_goes_on_by_itself()
    {
        // Sets the engine's clock by hand, so that the frames below move it and not the computer's
        // time.
        Time.DriveUtc(new DateTime(2026, 12, 23));
        m_model.serverTime.Value = 1000;
        Assert.Equal(1000, m_application.currentTime.CurrentValue);
        for (var i = 0; i < 105; i++) GameLoop.RunFrame(0.1f);
        // A second server time comes while the clock runs and must not move it.
        m_model.serverTime.Value = 5000;
        for (var i = 0; i < 10; i++) GameLoop.RunFrame(0.1f);
        // Counted on from 1000; had the second value been taken, the clock would stand at 5000 or
        // more.
        Assert.Equal(1010, m_application.currentTime.CurrentValue);
    }

    /// <summary>
    /// Reads the saved file and not the model, so it shows what a restart would find.
    /// </summary>
    private string? ReadTutorial() =>
        m_files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME).setupData.m_modelSnapshot.tutorials!.map!["t"]!.step;
}
