namespace Quarry.Engine.Animation;

/// <summary>
/// The animator's parameters. One that the controller lacks reads as 0, and setting it does nothing, so that code can
/// treat all characters alike.
/// </summary>
public sealed partial class Animator
{
    private readonly List<int> m_usedTriggers = [];
    private float[] m_numbers = [];

    public IReadOnlyList<AnimatorParameter> Parameters => Graph.Parameters;

    private ControllerGraph Graph
    {
        get
        {
            if (m_graph == null) Open();
            return m_graph!;
        }
    }

    public float GetFloat(int name) => Graph.ParameterNumbers.TryGetValue(name, out var number) ? m_numbers[number] : 0;

    public float GetFloat(string name) => GetFloat(Hash(name));

    public int GetInt(int name) => (int)GetFloat(name);

    public int GetInt(string name) => GetInt(Hash(name));

    public bool GetBool(int name) => GetFloat(name) != 0;

    public bool GetBool(string name) => GetBool(Hash(name));

    public void SetFloat(int name, float value)
    {
        if (Graph.ParameterNumbers.TryGetValue(name, out var number)) m_numbers[number] = float.IsNaN(value) ? 0 : value;
    }

    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);

    /// <summary>Moves a number towards a target instead of setting it.</summary>
    /// <param name="seconds">After this time about a third of the way is left.</param>
    public void SetFloat(int name, float target, float seconds, float delta)
    {
        var now = GetFloat(name);
        SetFloat(name, seconds > 0 ? now + (target - now) * (1 - MathF.Exp(-MathF.Max(delta, 0) / seconds)) : target);
    }

    public void SetInt(int name, int value) => SetFloat(name, value);

    public void SetInt(string name, int value) => SetFloat(Hash(name), value);

    public void SetBool(int name, bool value) => SetFloat(name, value ? 1 : 0);

    public void SetBool(string name, bool value) => SetBool(Hash(name), value);

    /// <summary>Stays set until a transition uses it or it is reset. Lost while the object is switched off.</summary>
    public void SetTrigger(int name)
    {
        if (Object.ActiveInHierarchy) SetFloat(name, 1);
    }

    public void SetTrigger(string name) => SetTrigger(Hash(name));

    public void ResetTrigger(int name) => SetFloat(name, 0);

    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    internal float Number(int parameter) => m_numbers[parameter];

    /// <summary>
    /// Marks a trigger as used up. The other layers still see it in this step, since a trigger such as "Death" is for all
    /// of them.
    /// </summary>
    internal void UseTrigger(int parameter) => m_usedTriggers.Add(parameter);

    private void ClearUsedTriggers()
    {
        foreach (var parameter in m_usedTriggers) m_numbers[parameter] = 0;
        m_usedTriggers.Clear();
    }

    private void ClearTriggers()
    {
        for (var i = 0; i < m_numbers.Length; i++)
        {
            if (m_graph!.Parameters[i].Kind == ParameterKind.Trigger) m_numbers[i] = 0;
        }
    }

    /// <summary>Lets clips write a parameter; between them it goes back to its first value.</summary>
    private RigValue FindParameter(string name)
    {
        var hash = Hash(name);
        return new RigValue(v => SetFloat(hash, v), Graph.ParameterNumbers.TryGetValue(hash, out var number) ? Graph.Parameters[number].First : 0);
    }
}
