using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>One kind of crowd figure.</summary>
/// <param name="Bulk">Girth; 1 is gaunt.</param>
/// <param name="Clips">In the order in which the game numbers them.</param>
internal sealed record CrowdLook(string Name, float Bulk, Color Eyes, bool IsWild, string[] Clips)
{
    public static CrowdLook[] All { get; } =
    [
        new("Walker", 1, Color.Parse("#FFC24A"), false,
            ["Idle", "Sway", "Hurry", "Stagger", "Reach", "Tear", "Attack1", "Pound", "Attack2", "DeathBack", "DeathFront"]),
        new("Runner", 1.22f, Color.Parse("#FF5A2E"), true,
            ["Idle", "Sway", "Run", "Lope", "Reach", "Tear", "Attack1", "Pound", "Attack2", "DeathBack", "DeathFront"]),
    ];
}
