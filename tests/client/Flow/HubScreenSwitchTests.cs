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

    public event Action? StateChanged;

    GameplayStateType IGameplayStateMachine.currentGameplayType => m_modes.LastOrDefault(GameplayStateType.EMPTY);

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    [InlineData(20)]
    public void Whenever_the_hub_is_closed_the_game_gets_its_mode_back(int framesOpen)
    {
        var opening = m_screen.Open();
        for (var i = 0; i < framesOpen; i++) GameLoop.RunFrame(0.1f);
        Assert.True(Time.IsStopped);
        var closing = m_screen.Close();
        for (var i = 0; i < 40; i++) GameLoop.RunFrame(0.1f);
        Assert.True(opening.IsCompletedSuccessfully && closing.IsCompletedSuccessfully);
        Assert.Equal([GameplayStateType.AV_META, GameplayStateType.EMPTY], m_modes);
        Assert.False(m_screen.isOpened || Time.IsStopped);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    public void A_fight_that_ends_below_the_hub_is_over_when_the_hub_closes(int framesBefore)
    {
        SwitchTo(GameplayStateType.MOUNTED_WEAPON);
        m_screen.Open();
        for (var i = 0; i < framesBefore; i++) GameLoop.RunFrame(0.1f);
        SwitchTo(GameplayStateType.DEFAULT);
        for (var i = 0; i < 20; i++) GameLoop.RunFrame(0.1f);
        Assert.Equal(GameplayStateType.AV_META, m_modes[^1]);
        m_screen.Close();
        for (var i = 0; i < 40; i++) GameLoop.RunFrame(0.1f);
        Assert.Equal(GameplayStateType.DEFAULT, m_modes[^1]);
    }

    void IGameplayStateMachine.SwitchTo(GameplayStateType type) => SwitchTo(type);

    private void SwitchTo(GameplayStateType type)
    {
        m_modes.Add(type);
        StateChanged?.Invoke();
    }

    Task IFadeController.FadeIn() => Wait.RealSeconds(0.4);

    Task IFadeController.FadeOut() => Wait.RealSeconds(0.4);

    void IFadeController.SetFade(float alpha) { }
}
