using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Probes;

/// <summary>
/// Shows a clip at eight moments side by side, once from the side and once from the front. The arrow keys choose the clip.
/// </summary>
public sealed class FilmStrip : Component
{
    private const int Frames = 8;

    [Authored(Meaning = "Where the clips are, such as Clips/Human")] private string m_clips = "";
    [Authored] private SceneObject? m_figure = null;
    [Authored(Meaning = "Things for the right hand, by how the names of their clips begin")]
    private Dictionary<string, SceneObject> m_weapons = [];
    [Authored(Meaning = "Stands opposite and plays the clips that end in Victim")] private SceneObject? m_victim = null;
    [Authored] private float m_width = 1.35f;

    private readonly List<ClipPlayer> m_players = [];
    private readonly List<ClipPlayer> m_victims = [];
    private readonly List<(string Clips, SceneObject Thing)> m_held = [];
    private List<string> m_addresses = [];
    private int m_chosen;

    protected override void OnStart()
    {
        if (m_figure == null) return;
        m_addresses = [.. Assets.Catalogs.SelectMany(c => c.Assets).Select(a => a.Address).Where(a =>
            a.StartsWith(m_clips + "/", StringComparison.Ordinal) && !a.EndsWith("Victim", StringComparison.Ordinal)).Order()];
        for (var i = 0; i < Frames * 2; i++)
        {
            var place = new Vector3((i % Frames - (Frames - 1) / 2f) * m_width, i < Frames ? 0 : 2.6f, 0);
            var copy = m_figure.Clone(place, Rotations.Yaw(i < Frames ? 90 : 155), Transform, c => c.AddComponent<ClipPlayer>().Speed = 0);
            if (copy.FindDescendant("gripR") is { } grip) m_held.AddRange(m_weapons.Select(w => (w.Key, w.Value.Clone(grip.Transform))));
            m_players.Add(copy.GetComponent<ClipPlayer>()!);
            if (m_victim == null) continue;
            var opposite = m_victim.Clone(place + copy.Transform.Forward, copy.Transform.Rotation * Rotations.Yaw(180),
                Transform, c => c.AddComponent<ClipPlayer>().Speed = 0);
            m_victims.Add(opposite.GetComponent<ClipPlayer>()!);
        }
        Show();
    }

    protected override void OnUpdate()
    {
        var step = (Input.WentDown(Key.Right) ? 1 : 0) - (Input.WentDown(Key.Left) ? 1 : 0);
        if (step == 0) return;
        m_chosen = (m_chosen + step + m_addresses.Count) % m_addresses.Count;
        Show();
    }

    private void Show()
    {
        if (m_addresses.Count == 0 || Assets.Load<AnimationClip>(m_addresses[m_chosen]) is not { } clip) return;
        EngineLog.Info($"{clip.Name}: {clip.Length:0.##} s");
        foreach (var (clips, thing) in m_held) thing.SetActive(clip.Name.StartsWith(clips, StringComparison.Ordinal));
        for (var i = 0; i < m_players.Count; i++)
        {
            var moment = clip.Length * (i % Frames) / (clip.Loops ? Frames : Frames - 1);
            m_players[i].Play(clip);
            m_players[i].Position = moment;
            if (m_victim == null || Assets.Load<AnimationClip>(m_addresses[m_chosen] + "Victim") is not { } suffered) continue;
            m_victims[i].Play(suffered);
            m_victims[i].Position = moment;
        }
    }
}
