using AV.Q4.Client;
using AV.Q4.Server;
using AV.Q4.Server.Core.Containers;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat.Abilities.Effects;
using AV.Q4.Shared.Configs;
using KeelDI;

namespace Quarry.App.Probes;

/// <summary>Wires a scene in which the player can be steered, without servers and without a saved game.</summary>
public sealed class PlayerStarter : EngineStarter
{
    protected override void SetupContainer(KeelContainer container)
    {
        CompositionRoot.Register(container);
        ConfigInitializer.LoadConfigs(container);
        var effects = new AbilityEffects();
        container.BuildUp(effects);
        container.RegisterInstance<IReadOnlyGameState, GameState>(new GameState(new Container(4, 4), new Equipment(1)) { playerAbilityEffects = effects });
    }
}
