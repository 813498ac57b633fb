using Ambervale.AdNetworkSDK;
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class AdViewModelTests : IBlockingScreenService
{
    public Command<bool> showBlockingWindowCommand { get; } = new();

    public Command hideBlockingWindowCommand { get; } = new();

    [Fact]
    public void A_film_watched_to_its_end_is_paid_for_by_the_server()
    {
        using var session = new HubSession();
        var locker = new CommandLocker();
        var ads = new AdViewModel(
            session.Model, "hub", session.Queue, session.Factory, session, this, locker, new CombineSubscriptionService(), new NoticeViewModel(session.Model));
        var blocking = new List<string>();
        showBlockingWindowCommand.Subscribe(_ => blocking.Add("shown"));
        hideBlockingWindowCommand.Subscribe(_ => blocking.Add("hidden"));
        AdSuccessShowedData? shown = null;
        ads.onAdShowedSuccess.Subscribe(data => shown = data);

        ads.OnShowStart(AdType.REWARDED);
        Assert.True(locker.isAnyActiveLocker);
        ads.OnShowComplete(AdType.REWARDED, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, AdConstants.AVAD_VENDOR, null);
        Assert.False(locker.isAnyActiveLocker);
        Assert.False(ads.isRewardedAdLoaded.CurrentValue);
        // Nobody claims a reward here, so the waiting screen must go without an answer of the server.
        Assert.Equal(["shown", "hidden"], blocking);

        shown!.m_metaAdId = AdConstants.ADV_GACHA_AD_TYPE;
        var (signal, value) = session.Await(
            () => ads.claimAd.Execute(shown), ads.onAdClaimed.Select(object? (data) => data.m_rewards), ads.onAdClaimedError.Select(object? (data) => data.m_errorMessage));
        Assert.True(signal == 0, value as string);
        Assert.NotEmpty((List<RewardEntity>)value!);
        Assert.False(locker.isAnyActiveLocker);

        // Usually the reward is claimed as soon as the film ends.
        session.WaitFor(session.Queue.WaitUntilAvailable());
        blocking.Clear();
        session.SetFault("delay=5");
        ads.onAdShowedSuccess.Take(1).Subscribe(data => ads.claimAd.Execute(data));
        ads.OnShowStart(AdType.REWARDED);
        ads.OnShowComplete(AdType.REWARDED, ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, AdConstants.AVAD_VENDOR, null);
        Assert.Equal(["shown"], blocking);
        Assert.True(locker.isAnyActiveLocker);
    }

    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 4)]
    // The server refuses so long an id, and the player still hears of the other film.
    [InlineData(false, 300)]
    public void Films_that_the_server_could_not_pay_for_are_paid_for_later(bool isGameRestarted, int secondLength)
    {
        using var session = new HubSession();
        var notices = new NoticeViewModel(session.Model);
        var told = new List<NoticeType>();
        notices.onNoticeShowed.Subscribe(told.Add);
        var ads = Create();
        var tickets = Count();
        session.SetFault("refuse");
        // One id for both: for another, the server would let some seconds pass.
        foreach (var (place, id) in ((string, string)[])[("advGacha", "film"), ("adsClickerBuff", "film".PadRight(secondLength, '-'))])
        {
            var film = new AdSuccessShowedData { m_metaAdId = place, m_platformId = AdConstants.AVAD_VENDOR, m_validationId = id };
            session.Await(() => ads.claimAd.Execute(film), ads.onAdClaimedError.Select(object? (data) => data.m_errorMessage));
        }
        session.SetFault("");
        if (isGameRestarted) Create();
        session.Model.isMetaOpened.Value = true;
        session.Queue.HandleCommand(session.Factory.CreateGetPlayerCommand(), null);
        session.Run(() => Count() == tickets + 1 && told.Count > 0);
        session.WaitFor(session.Queue.WaitUntilAvailable());
        Assert.Equal([NoticeType.FILM_PAID_LATE], told);

        AdViewModel Create() => new(
            session.Model, "hub", session.Queue, session.Factory, session, this, new CommandLocker(), new CombineSubscriptionService(), notices);

        int? Count() => session.Model.currencies["advGacha"].Value?.amount;
    }

    [Fact]
    public void The_next_film_brings_the_one_that_could_not_be_paid_for()
    {
        using var session = new HubSession();
        var notices = new NoticeViewModel(session.Model);
        var told = new List<NoticeType>();
        notices.onNoticeShowed.Subscribe(told.Add);
        var ads = new AdViewModel(
            session.Model, "hub", session.Queue, session.Factory, session, this, new CommandLocker(), new CombineSubscriptionService(), notices);
        session.SetFault("refuse");
        // One id for both: for another, the server would let some seconds pass.
        session.Await(() => Claim(AdConstants.ADV_GACHA_AD_TYPE), ads.onAdClaimedError.Select(object? (data) => data.m_errorMessage));
        session.SetFault("");
        session.Await(() =>
        {
            Claim("adsClickerBuff");
            // The line is back while he watches, when nothing old can be asked for.
            session.Model.isOfflineMode.Value = false;
            session.Model.isMetaOpened.Value = true;
        }, ads.onAdClaimed.Select(object? (_) => null));
        session.Run(() => told.Contains(NoticeType.FILM_PAID_LATE));

        void Claim(string place) => ads.claimAd.Execute(
            new AdSuccessShowedData { m_metaAdId = place, m_platformId = AdConstants.AVAD_VENDOR, m_validationId = "film" });
    }
}
