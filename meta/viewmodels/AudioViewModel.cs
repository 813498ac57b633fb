using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the hub's sounds follow, and one switch for all that the player wants to hear.</summary>
public sealed class AudioViewModel : ViewModel
{
    public AudioViewModel(IModel model) : base(model) => changeAudioStatusCommand.Subscribe(isOn =>
    {
        model.isSound.Value = isOn && ChosenSounds.Sound;
        model.isMusic.Value = isOn && ChosenSounds.Music;
    });

    public ReadOnlyReactiveProperty<bool> isSoundOn => model.isSound;

    public ReadOnlyReactiveProperty<bool> isMusicOn => model.isMusic;

    public ReadOnlyReactiveProperty<float> soundVolume => model.soundVolume;

    public ReadOnlyReactiveProperty<float> musicVolume => model.musicVolume;

    public Command<bool> changeAudioStatusCommand { get; } = new();
}
