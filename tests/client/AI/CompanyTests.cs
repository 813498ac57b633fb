using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

public class CompanyTests
{
    [Fact]
    public void Whoever_goes_for_the_player_brings_the_others_of_his_group()
    {
        var yard = new Yard("Blows");
        yard.Run(3);
        var members = Scenes.FindAll<EnemyCharacterAI>();
        var group = new SceneObject("Group");
        foreach (var member in members) member.Transform.SetParent(group.Transform);
        group.AddComponent<GroupStateMachineController>();
        yard.Run(0.5f);
        Assert.All(members, m => Assert.Null(m.stateMachine!.target));
        members[0].stateMachine!.SetTarget(Scenes.Find<PlayerCombatCharacter>());
        yard.Run(2.5f);
        Assert.All(members, m => Assert.NotNull(m.stateMachine!.target));
    }

    /// <summary>
    /// An enemy waits for the finishing move that was announced to it. When the player breaks off, it must fight on.
    /// </summary>
    [Fact]
    public void A_finishing_move_that_never_comes_lets_its_victim_go()
    {
        var yard = new Yard("Blows");
        yard.Run(3);
        var victim = Scenes.Find<EnemyCharacterAI>()!;
        victim.character.fatalities.NotifyFatalityStarted();
        yard.Run(1);
        Assert.Equal(AIStateType.RECEIVE_FATALITY, victim.stateMachine!.currentStateType);
        victim.character.fatalities.NotifyFatalityBrokenOff();
        yard.Run(0.1f);
        Assert.NotEqual(AIStateType.RECEIVE_FATALITY, victim.stateMachine.currentStateType);
    }
}
