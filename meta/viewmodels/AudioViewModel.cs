using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the hub's sounds follow, and one switch for all of them.</summary>
public sealed class AudioViewModel : ViewModel
{
    public AudioViewModel(IModel model) : base(model) => changeAudioStatusCommand.Subscribe(isOn =>
    {
        model.isSound.Value = isOn;
        model.isMusic.Value = isOn;
    });

    public ReadOnlyReactiveProperty<bool> isSoundOn => model.isSound;

    public ReadOnlyReactiveProperty<bool> isMusicOn => model.isMusic;

    public ReadOnlyReactiveProperty<float> soundVolume => model.soundVolume;

    public ReadOnlyReactiveProperty<float> musicVolume => model.musicVolume;

    public Command<bool> changeAudioStatusCommand { get; } = new();
}
