using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GamesViews;

/// <summary>The way into another game, where the player should be known already: with a code made for this one visit, if it takes any.</summary>
public sealed class GameLink
{
    private CompositeDisposable? m_answers;

    public void Open(GameUIConfig game)
    {
        Cancel();
        if (!game.isAuthCodeSupported)
        {
            Follow(null);
            return;
        }
        var profile = ServiceLocator.Get<ProfileViewModel>();
        m_answers = [profile.onCreateAuthorizationCodeSuccess.Subscribe(Follow), profile.onCreateAuthorizationCodeError.Subscribe(_ => Follow(null))];
        profile.createAuthorizationCode.Execute();

        void Follow(string? code)
        {
            Cancel();
            ServiceLocator.Get<IDeeplinkService>().OpenHostDeeplink(game.gameId, code);
        }
    }

    /// <summary>The player went elsewhere.</summary>
    public void Cancel()
    {
        m_answers?.Dispose();
        m_answers = null;
    }
}
