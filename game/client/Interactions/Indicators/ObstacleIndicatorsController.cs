/*
 * Binds pooled obstacle signs to registered obstacle points; the base does all the rest.
 */
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;

namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class ObstacleIndicatorsController : IndicatorsController<InteractiveObstaclePoint, ObstacleIndicator>
{
    protected override void SetTarget(ObstacleIndicator indicator, InteractiveObstaclePoint target) => indicator.SetTarget(target);
}
