using AV.Q4.Client;
using AV.Q4.Client.Core.AI;
using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using Keel.UI;
using KeelDI;
using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>Wires a scene in which the player can be steered and can fight: with the real rules and a new game, but without servers.</summary>
public sealed class PlayerStarter : EngineStarter
{
    [Authored(Meaning = "Nobody of a horde moves")] private bool m_hordeStandsStill;

    protected override void SetupContainer(KeelContainer container)
    {
        CompositionRoot.Register(container);
        if (m_hordeStandsStill) container.RegisterType<IHordeStateMachine, HordeEmptyStateMachine>(LifeTime.Scene);
        container.RegisterInstance(Assets.Load<ExternalServicesConfig>("Network/ExternalServices")!);
        container.RegisterInstance(new PlayerIdentity("", "Probe"));
        ConfigInitializer.LoadConfigs(container);
        var rules = new KeelContainer().RegisterInstance<ICloudSave>(new ForgetfulSave()).RegisterRules(container).Resolve<IServerApi>();
        container.RegisterInstance(rules);
        container.RegisterInstance(rules.gameState);
    }

    protected override void OnStart() => Scenes.Find<WindowManager>()?.FindWindowByName("InteractionPanel")?.OpenNow();

    private sealed class ForgetfulSave : ICloudSave
    {
        public bool isInitialised => true;

        public bool TryGetData(string key, out string json)
        {
            json = "";
            return false;
        }

        public Task UploadData(string key, string json) => Task.CompletedTask;

        public void KeepCopy(string key, string json) { }

        public string? FindCopy(string key) => null;
    }
}
