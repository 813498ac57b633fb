using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>Leads a figure through its states, over and over, and writes down what it is in and what just happened.</summary>
public sealed class FigureShow : Component
{
    private const int Lines = 14;

    [Authored] private Animator m_animator = null!;
    [Authored] private Label m_states = null!;
    [Authored] private Label m_moments = null!;
    [Authored(Meaning = "Everything that the right hand may hold")] private List<SceneObject> m_weapons = [];
    [Authored] private List<ShowStep> m_steps = [];
    [Authored] private List<ShowMark> m_marks = [];

    private readonly List<string> m_lines = [];
    private string[] m_current = [];
    private float[] m_times = [];
    private int m_next;
    private float m_clock;
    private float m_step;

    protected override void OnStart()
    {
        m_current = new string[m_animator.LayerCount];
        m_times = new float[m_animator.LayerCount];
        foreach (var weapon in m_weapons) weapon.Clone(m_animator.Object.FindDescendant("gripR")!.Transform).SetActive(false);
    }

    protected override void OnUpdate()
    {
        m_clock += Time.Delta;
        while (m_next < m_steps.Count && m_steps[m_next].At <= m_clock) Take(m_steps[m_next++]);
        if (m_next == m_steps.Count) (m_next, m_clock) = (0, 0);
    }

    protected override void OnLateUpdate()
    {
        for (var i = 0; i < m_current.Length; i++) Watch(i);
        var foot = m_animator.GetFloat("Curve_Footstep");
        if (foot > 0.5f && m_step <= 0.5f) Write("step");
        m_step = foot;
        m_states.Text = string.Join('\n', m_current.Select((name, i) => $"{name}  {m_times[i]:0.00}"));
        m_moments.Text = string.Join('\n', m_lines);
    }

    private void Watch(int layer)
    {
        var (name, time) = (m_animator.CurrentStateName(layer), m_animator.CurrentState(layer).Time);
        if (name != m_current[layer])
        {
            if (m_current[layer] != null) Write(name[(name.IndexOf('.') + 1)..]);
            (m_current[layer], m_times[layer]) = (name, 0);
        }
        foreach (var mark in m_marks)
        {
            if (mark.State == name && m_times[layer] <= mark.At && time > mark.At) Write(mark.Text);
        }
        m_times[layer] = time;
    }

    private void Take(ShowStep step)
    {
        if (step.Controller != null) m_animator.Controller = step.Controller;
        foreach (var value in step.Set)
        {
            var parts = value.Split('=');
            m_animator.SetFloat(parts[0], float.Parse(parts[1]));
        }
        if (step.Play.Length > 0) m_animator.Play(step.Play);
        if (step.Holds == null) return;
        foreach (var held in Held()) held.Object.SetActive(held.Name == step.Holds);
    }

    private IEnumerable<Transform> Held() => m_animator.Object.FindDescendant("gripR")?.Children ?? [];

    private void Write(string line)
    {
        EngineLog.Info(line);
        m_lines.Insert(0, $"{m_clock,5:0.00}  {line}");
        if (m_lines.Count > Lines) m_lines.RemoveAt(Lines);
    }
}

public sealed class ShowStep : IAuthoredRecord
{
    [Authored(Meaning = "Seconds from the start")] public float At { get; set; }

    [Authored(Meaning = "Parameters: Speed=1; Death=1")] public List<string> Set { get; set; } = [];

    [Authored] public string Play { get; set; } = "";

    [Authored] public ControllerAsset? Controller { get; set; }

    [Authored(Meaning = "What is in the right hand from now on; empty for nothing")] public string? Holds { get; set; }
}

/// <summary>A moment worth a line.</summary>
public sealed class ShowMark : IAuthoredRecord
{
    [Authored] public string State { get; set; } = "";

    [Authored(Meaning = "Share of the state's clip")] public float At { get; set; }

    [Authored] public string Text { get; set; } = "";
}
