using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>One value from 0 to 1 out of stages of different weight, none of which ever goes back.</summary>
public sealed class ProgressCalculator
{
    private readonly Dictionary<string, ProgressStageData> m_stages = [];

    public ProgressCalculator RegisterProgressStage(string id, float weight)
    {
        if (!m_stages.TryAdd(id, new ProgressStageData { m_stageWeight = weight }))
            LogService.LogError("Cant add already existing stage with id " + id, nameof(ProgressCalculator));
        return this;
    }

    public float GetProgressValue(string id, float progress)
    {
        if (!m_stages.TryGetValue(id, out var stage))
        {
            LogService.LogError("Cant find stage with id " + id, nameof(ProgressCalculator));
            return 0;
        }
        stage.m_stageValue = Math.Max(stage.m_stageValue, Math.Clamp(progress, 0, 1));
        // In double, so that full stages add up to 1 exactly.
        var weights = m_stages.Values.Sum(s => (double)s.m_stageWeight);
        return (float)(m_stages.Values.Sum(s => (double)s.m_stageWeight * s.m_stageValue) / weights);
    }

    private sealed class ProgressStageData
    {
        public float m_stageValue;
        public float m_stageWeight;
    }
}
