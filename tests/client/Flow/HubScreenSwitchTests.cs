using AV.Q4.Client;
using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace Quarry.Client.Tests.Flow;

public class HubScreenSwitchTests : IGameplayStateMachine, IFadeController
{
    private readonly List<GameplayStateType> m_modes = [];
    private readonly HubScreenSwitch m_screen;

    public HubScreenSwitchTests()
    {
        GameLoop.Reset();
        m_screen = new HubScreenSwitch(this, this);
    }

    event Action? IGameplayStateMachine.StateChanged
    {
        add { }
        remove { }
    }

    GameplayStateType IGameplayStateMachine.currentGameplayType => m_modes.LastOrDefault(GameplayStateType.EMPTY);

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    [InlineData(20)]
    public void Whenever_the_hub_is_closed_the_game_gets_its_mode_back(int framesOpen)
    {
        var opening = m_screen.Open();
        for (var i = 0; i < framesOpen; i++) GameLoop.RunFrame(0.1f);
        var closing = m_screen.Close();
        for (var i = 0; i < 40; i++) GameLoop.RunFrame(0.1f);
        Assert.True(opening.IsCompletedSuccessfully && closing.IsCompletedSuccessfully);
        Assert.Equal([GameplayStateType.AV_META, GameplayStateType.EMPTY], m_modes);
        Assert.False(m_screen.isOpened);
    }

    void IGameplayStateMachine.SwitchTo(GameplayStateType type) => m_modes.Add(type);

    Task IFadeController.FadeIn() => Wait.Seconds(0.4);

    Task IFadeController.FadeOut() => Wait.Seconds(0.4);

    void IFadeController.SetFade(float alpha) { }
}
