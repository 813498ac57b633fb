namespace Quarry.Engine.Tests.Objects;

public class LifeTests
{
    private static readonly List<string> s_log = [];

    public LifeTests()
    {
        GameLoop.Reset();
        s_log.Clear();
    }

    private class Probe : Component
    {
        [Authored] public SceneObject? Target;
        [Authored] private int m_number = 7;

        public int Number { get => m_number; set => m_number = value; }

        protected override void OnWake() => s_log.Add($"wake {Name}");
        protected override void OnEnable() => s_log.Add($"enable {Name}");
        protected override void OnStart() => s_log.Add($"start {Name}");
        protected override void OnUpdate() => s_log.Add($"update {Name}");
        protected override void OnLateUpdate() => s_log.Add($"late {Name}");
        protected override void OnDisable() => s_log.Add($"disable {Name}");
        protected override void OnDestroy() => s_log.Add($"destroy {Name}");
    }

    [ClassOrder(-5)]
    private sealed class EarlyProbe : Probe;

    private sealed class HidesItself : Component
    {
        protected override void OnWake() => Object.SetActive(false);
    }

    private sealed class Fails : Component
    {
        protected override void OnWake() => throw new InvalidOperationException("on purpose");
        protected override void OnUpdate() => throw new InvalidOperationException("on purpose");
    }

    private static SceneObject Tree(params string[] names)
    {
        var root = SceneObject.CreateTemplate(names[0]);
        root.AddComponent<Probe>();
        foreach (var name in names.Skip(1))
        {
            var child = SceneObject.CreateTemplate(name);
            child.Transform.SetParent(root.Transform, keepWorld: false);
            child.AddComponent<Probe>();
        }
        return root;
    }

    private static string Log()
    {
        var text = string.Join(", ", s_log);
        s_log.Clear();
        return text;
    }

    [Fact]
    public void Parents_wake_before_children_lower_class_orders_before_all_and_starts_come_last()
    {
        var root = Tree("a", "b");
        root.Children[0].Object.AddComponent<EarlyProbe>();
        Assert.Equal("", Log());

        Scenes.Replace("scene", [root]);

        Assert.Equal("wake b, enable b, wake a, enable a, wake b, enable b, start b, start a, start b", Log());
    }

    [Fact]
    public void Switching_a_parent_off_and_on_disables_and_enables_but_wakes_only_once()
    {
        var root = Tree("a", "b");
        Scenes.Active.Add(root);
        Log();
        root.SetActive(false);
        Assert.Equal("disable a, disable b", Log());
        root.SetActive(true);
        Assert.Equal("enable a, enable b", Log());
        GameLoop.RunFrame(0.01f);
        Assert.Equal("start a, start b, update a, update b, late a, late b", Log());
    }

    [Fact]
    public void An_object_that_hides_itself_while_waking_leaves_everything_below_asleep()
    {
        var root = SceneObject.CreateTemplate("window");
        root.AddComponent<HidesItself>();
        root.AddComponent<Probe>();
        Tree("content").Transform.SetParent(root.Transform);
        root.Children[0].SetParent(root.Transform);

        var window = root.Clone();
        GameLoop.RunFrame(0.01f);
        Assert.Equal("", Log());

        window.SetActive(true);
        Assert.Equal("wake window, enable window, wake content, enable content", Log());
    }

    [Fact]
    public void Destroyed_objects_are_gone_at_once_and_their_last_callbacks_come_at_the_end_of_the_frame()
    {
        var root = Tree("a", "b");
        Scenes.Active.Add(root);
        var child = root.Children[0].Object;
        object viaInterface = child.GetComponent<Probe>()!;
        Log();

        child.Destroy();
        Assert.False(viaInterface.IsAlive());
        Assert.Empty(root.Children);
        Assert.Equal("", Log());
        GameLoop.RunFrame(0.01f);
        Assert.Equal("start a, update a, late a, disable b, destroy b", Log());
    }

    [Fact]
    public void What_a_component_holds_is_released_even_if_it_never_woke()
    {
        var released = 0;
        var root = Tree("a");
        root.SetActive(false);
        root.GetComponent<Probe>()!.Hold(R3.Disposable.Create(() => released++));
        Scenes.Active.Add(root);
        root.Destroy();
        GameLoop.RunFrame(0.01f);
        Assert.Equal(1, released);
        Assert.Equal("", Log());
    }

    [Fact]
    public void Kept_roots_outlive_a_scene_and_are_found_first()
    {
        var kept = Tree("kept");
        Scenes.Active.Add(Tree("old"));
        Scenes.Active.Add(kept);
        kept.Keep();
        Scenes.Unloaded += s => s_log.Add("unloaded " + s.Name);
        Scenes.ActiveChanged += s => s_log.Add("active " + s.Name);
        Log();

        Scenes.Replace("next", [Tree("new")]);

        Assert.Equal("disable old, destroy old, unloaded , wake new, enable new, active next, start kept, start new", Log());
        Assert.Equal("kept", Scenes.Find<Probe>()!.Name);
    }

    [Fact]
    public void References_within_a_template_point_into_its_clone()
    {
        var outside = new SceneObject("outside");
        var root = Tree("a", "b");
        root.GetComponent<Probe>()!.Target = root.Children[0].Object;
        root.GetComponent<Probe>()!.Number = 3;
        root.Children[0].Object.GetComponent<Probe>()!.Target = outside;

        var clone = root.Clone(outside.Transform);

        Assert.Same(clone.Children[0].Object, clone.GetComponent<Probe>()!.Target);
        Assert.Equal(3, clone.GetComponent<Probe>()!.Number);
        Assert.Same(outside, clone.Children[0].GetComponent<Probe>()!.Target);
    }

    [Fact]
    public void A_failing_callback_is_logged_and_the_others_go_on()
    {
        var logged = 0;
        EngineLog.Logged += Count;
        try
        {
            var failing = new SceneObject("failing");
            failing.AddComponent<Fails>();
            failing.AddComponent<Probe>();
            GameLoop.RunFrame(0.01f);
        }
        finally
        {
            EngineLog.Logged -= Count;
        }
        Assert.Equal(2, logged);
        Assert.Equal("wake failing, enable failing, start failing, update failing, late failing", Log());

        void Count(LogLine line) => logged += line.Type == LogType.Exception ? 1 : 0;
    }
}
