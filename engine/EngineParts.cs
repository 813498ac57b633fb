using System.Globalization;
using Newtonsoft.Json;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Files;

namespace Quarry.Engine;

/// <summary>Starts every part of the engine on the calling thread, which becomes the main thread.</summary>
public static class EngineParts
{
    public static void Start()
    {
        // Texts and files must not depend on where the player lives.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var contracts = new JsonSerializerSettings { ContractResolver = new RecordContracts() };
        JsonConvert.DefaultSettings = () => contracts;
        GameLoop.Reset();
        NavAgents.Register();
        AnimatedComponent.Register();
        Graphics.Register();
        Ui.UiSystem.Register();
        Sound.SoundOutput.Register();
        Reactive.ReactiveTime.Register();
        // Scenes hold keys, so the texts must be there before the first scene is read.
        Ui.Label.FindText = static key => Localization.Get("UI", key);
        Localization.LanguageChanged += Ui.Label.TranslateAll;
    }
}
