using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Probes;

/// <summary>Keys 1 to 3 choose how much drawing may cost.</summary>
public sealed class QualityKeys : Component
{
    protected override void OnUpdate()
    {
        for (var level = 0; level < Quality.Levels.Count; level++)
        {
            if (Input.WentDown(Key.D1 + level)) Quality.Level = level;
        }
    }
}
