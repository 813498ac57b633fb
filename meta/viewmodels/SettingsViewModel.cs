using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the player sets for the hub's sounds on this device.</summary>
public sealed class SettingsViewModel : ViewModel
{
    public SettingsViewModel(IModel model) : base(model)
    {
        setSoundStatusCommand.Subscribe(isOn => ChosenSounds.Sound = model.isSound.Value = isOn);
        setMusicStatusCommand.Subscribe(isOn => ChosenSounds.Music = model.isMusic.Value = isOn);
        setSoundVolumeCommand.Subscribe(volume => model.soundVolume.Value = volume);
        setMusicVolumeCommand.Subscribe(volume => model.musicVolume.Value = volume);
    }

    public ReadOnlyReactiveProperty<bool> isSoundOn => model.isSound;

    public ReadOnlyReactiveProperty<bool> isMusicOn => model.isMusic;

    public ReadOnlyReactiveProperty<float> soundVolume => model.soundVolume;

    public ReadOnlyReactiveProperty<float> musicVolume => model.musicVolume;

    public Command<bool> setSoundStatusCommand { get; } = new();

    public Command<bool> setMusicStatusCommand { get; } = new();

    public Command<float> setSoundVolumeCommand { get; } = new();

    public Command<float> setMusicVolumeCommand { get; } = new();
}
