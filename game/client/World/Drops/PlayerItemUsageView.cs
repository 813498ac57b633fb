using Quarry.Engine;

namespace AV.Q4.Client.Core.Items;

/// <summary>Lets the use of an item be heard.</summary>
public interface IPlayerItemUsageView
{
    void UseItem(IItem item);
}

public sealed class PlayerItemUsageView : KeelBehaviour, IPlayerItemUsageView
{
    private const string BANK = "Items";

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void UseItem(IItem item)
    {
        if (item.config is FoodItemConfig { useSoundEvent: { Length: > 0 } sound }) audioSystem.PlayOneShot(sound, Transform.Position);
    }

    protected override void OnCreated() => audioSystem.TryLoadBank(BANK, silentValidation: true).Forget(this);

    protected override void OnDestroy() => audioSystem?.ReleaseBank(BANK);
}
