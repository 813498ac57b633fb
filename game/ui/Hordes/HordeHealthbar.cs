using AV.Q4.Client.Core.Combat.Horde;

namespace AV.Q4.Client.Core.UI;

/// <summary>How much of the horde is left.</summary>
public sealed class HordeHealthbar : BaseHealthbar
{
    [Dependency] private HordeModeManager hordeManager { get; set; } = null!;

    protected override void OnEnable()
    {
        Init(hordeManager.sumCount, hordeManager.aliveCount, hordeManager.aliveCount);
        hordeManager.HordeCharacterRemoved += OnHordeCharacterRemoved;
    }

    protected override void OnDisable() => hordeManager.HordeCharacterRemoved -= OnHordeCharacterRemoved;

    private void OnHordeCharacterRemoved() => UpdateHealth(hordeManager.aliveCount);
}
