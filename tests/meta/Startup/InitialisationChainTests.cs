using Ambervale.Lodestar;
using Ambervale.Lodestar.Helpers.InitialisationChain;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Startup;

public class InitialisationChainTests
{
    private readonly List<string> m_walked = [];
    private readonly List<AVMetaErrorData> m_errors = [];

    public InitialisationChainTests()
    {
        GameLoop.Reset();
        LodestarAPI.Reset();
        LodestarAPI.events.InitErrorEvent += m_errors.Add;
    }

    [Fact]
    public void The_first_half_is_repeated_three_times_in_all_and_at_once()
    {
        Run(("SETUP_MAIN_VARIABLES", 1), ("SORT_HOSTS", 2), ("CREATE_UI", 0));
        Assert.Equal("SETUP_MAIN_VARIABLES SETUP_MAIN_VARIABLES SORT_HOSTS SORT_HOSTS SORT_HOSTS CREATE_UI", string.Join(' ', m_walked));
        Assert.Empty(m_errors);

        m_walked.Clear();
        Run(("SETUP_MAIN_VARIABLES", 1), ("SORT_HOSTS", 3), ("CREATE_UI", 0));
        Assert.Equal("SETUP_MAIN_VARIABLES SETUP_MAIN_VARIABLES SORT_HOSTS SORT_HOSTS SORT_HOSTS", string.Join(' ', m_walked));
        Assert.Equal("Error LOGIN_ERROR: SORT_HOSTS", Assert.Single(m_errors).ToString());
        Assert.Equal((true, false), (LodestarAPI.isInitialized, LodestarAPI.isInitializedSuccess));
    }

    [Theory]
    [InlineData("LOAD_ADDRESSABLE")]
    [InlineData("UPDATE_BUNDLE_CONFIGS")]
    public void Later_steps_are_tried_ten_times_with_growing_waits(string id)
    {
        var step = new Step(id, 100, m_walked);
        var chain = new InitialisationChain(new InitialisationData());
        chain.SetupStartHandler(step);
        chain.StartChainHandling().Forget();
        foreach (var seconds in new[] { 2, 4, 8, 16, 32, 64, 64, 64, 64 })
        {
            var before = m_walked.Count;
            Pass(seconds - 1);
            Assert.Equal(before, m_walked.Count);
            Pass(1.05f);
            Assert.Equal(before + 1, m_walked.Count);
        }
        Assert.Equal(10, m_walked.Count);
        Assert.Single(m_errors);
    }

    [Fact]
    public void Each_later_step_has_its_own_count_and_what_succeeded_is_not_repeated()
    {
        var first = new Step("GET_PLAYER_INFO", 1, m_walked);
        first.SetNextHandler(new Step("INIT_DMP", 1, m_walked));
        var chain = new InitialisationChain(new InitialisationData());
        chain.SetupStartHandler(first);
        var run = chain.StartChainHandling();
        Pass(2.1f);
        Pass(2.1f);
        Assert.True(run.IsCompletedSuccessfully);
        Assert.Equal("GET_PLAYER_INFO GET_PLAYER_INFO INIT_DMP INIT_DMP", string.Join(' ', m_walked));
    }

    [Fact]
    public void A_step_that_breaks_out_of_its_own_guard_still_ends_the_start()
    {
        var chain = new InitialisationChain(new InitialisationData());
        chain.SetupStartHandler(new Step("SORT_HOSTS", -1, m_walked));
        Assert.True(chain.StartChainHandling().IsCompletedSuccessfully);
        Assert.Equal("Error CREATE_UI_ERROR: broken", Assert.Single(m_errors).ToString());
    }

    [Fact]
    public void Progress_only_grows_and_ends_at_one()
    {
        var told = new List<float>();
        LodestarAPI.events.InitProgressChangedEvent += told.Add;
        var progress = new InitChainProgressController();
        progress.CallUpdateProgressEvent("SETUP_MAIN_VARIABLES", 1);
        progress.CallUpdateProgressEvent("ADDRESSABLE_STAGE", 0.5f);
        progress.CallUpdateProgressEvent("ADDRESSABLE_STAGE", 0.2f);
        progress.CallUpdateProgressEvent("NO_SUCH_STAGE", 1);
        Assert.Equal([0.01f, 0.27f], told);
        string[] stages =
        [
            "SETUP_JSON_PROXY", "CREATE_SERVICE_LOCATOR", "CREATE_PRE_INIT_SERVICES", "H_CREATE_INIT_ERROR_UI", "GET_DEEPLINK_INFO", "SORT_HOSTS",
            "LOGIN_PLAYER", "UPDATE_MANIFEST", "UPDATE_BUNDLE_CONFIGS", "UPDATE_PRE_INIT_CONFIGS", "PRE_INIT_ADDRESSABLE", "CREATE_UI", "PRE_INIT_STAGE",
            "FILL_SERVICE_LOCATOR", "CREATE_APPLICATION_VIEW", "CONFIGS_STAGE", "ENABLE_SCENE_OBJECTS", "GET_PLAYER_INFO", "ADDRESSABLE_STAGE",
            "FETCH_RESOURCES", "INIT_DMP", "INIT_AD", "TUTOR_CHECKPOINTS", "COMPLETE_INIT_STAGE",
        ];
        foreach (var stage in stages) progress.CallUpdateProgressEvent(stage, 7);
        Assert.Equal(1, told[^1]);
        Assert.Equal(told.Order().Distinct(), told);
    }

    private void Run(params (string Id, int Failures)[] steps) => Run([.. steps.Select(s => new Step(s.Id, s.Failures, m_walked))]);

    private void Run(params Step[] steps)
    {
        for (var i = 1; i < steps.Length; i++) steps[i - 1].SetNextHandler(steps[i]);
        var chain = new InitialisationChain(new InitialisationData());
        chain.SetupStartHandler(steps[0]);
        Assert.True(chain.StartChainHandling().IsCompletedSuccessfully);
    }

    private static void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f) GameLoop.RunFrame(Math.Min(seconds, 0.1f));
    }

    /// <summary>Fails so many times, then succeeds; -1 breaks out.</summary>
    private sealed class Step(string id, int failures, List<string> walked) : BaseChainHandler<InitialisationData, AVMetaErrorData>
    {
        private int m_failures = failures;

        public override string handlerId => id;

        protected override Task<ChainDataHandlingResult<AVMetaErrorData>> HandleData(InitialisationData data)
        {
            walked.Add(id);
            if (m_failures < 0) throw new InvalidOperationException("broken");
            var fails = m_failures-- > 0;
            return Task.FromResult(new ChainDataHandlingResult<AVMetaErrorData>
            {
                m_success = !fails,
                m_error = fails ? new AVMetaErrorData(AVMetaErrorType.LOGIN_ERROR, id) : null,
            });
        }
    }
}
