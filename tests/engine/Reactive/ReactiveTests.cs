using Quarry.Engine.Reactive;
using R3;

namespace Quarry.Engine.Tests.Reactive;

public class ReactiveTests
{
    private readonly List<string> m_told = [];

    [Theory]
    [InlineData("a=x b=", true, "add a x|count 2|remove b y|count 1|range a=x b=|count 1", "a=x")]
    [InlineData("a=x b=", false, "add a x|count 2|replace b y |range a=x b=|count 2", "b= a=x")]
    [InlineData("b=y", true, "replace b y y|range b=y|count 1", "b=y")]
    [InlineData("c=", true, "range c=|count 1", "b=y")]
    [InlineData("", true, "range |count 1", "b=y")]
    public void A_map_tells_of_each_pair_then_of_the_batch(string batch, bool nullRemoves, string told, string left)
    {
        var map = new ReactiveDictionary<string, string?> { ["b"] = "y" };
        Hear(map);
        map.AddRange(Pairs(batch), nullRemoves);
        Assert.Equal(told.Split('|'), m_told);
        Assert.Equal(left, Text(map));
    }

    [Fact]
    public void A_list_tells_of_each_item_then_of_the_batch()
    {
        var list = new ReactiveCollection<int>([1, 2, 3]);
        Hear(list);
        list.AddRange([7, 8]);
        list.AddRange([]);
        Assert.Equal(["add 3 7", "count 4", "add 4 8", "count 5", "range 3 7,8", "count 5", "range 5 ", "count 5"], m_told);
        m_told.Clear();
        list[0] = 9;
        list.Move(0, 2);
        list.Remove(3);
        list.Clear();
        list.Clear();
        Assert.Equal(["replace 0 1 9", "move 0 2", "remove 1 3", "count 4", "reset", "count 0", "reset"], m_told);
    }

    [Fact]
    public void A_map_keeps_its_order_through_removals()
    {
        var map = new ReactiveDictionary<string, string?>();
        map.AddRange(Pairs("a=1 b=2 c=3 d=4"));
        map.Remove("b");
        map["a"] = "9";
        map["e"] = "5";
        Assert.Equal("a=9 c=3 d=4 e=5", Text(map));
        var storage = new Dictionary<string, string?>();
        new ReactiveDictionary<string, string?>(storage)["k"] = "v";
        Assert.Equal("v", storage["k"]);
    }

    [Fact]
    public void Subscribers_may_write_into_the_map_they_hear_of()
    {
        var map = new ReactiveDictionary<string, string?>();
        map.AddRange(Pairs("a=1 b=2"));
        map.ObserveAddRange().Subscribe(e =>
        {
            foreach (var (key, value) in e.Items) map[key] = value + "!";
        });
        map.AddRange(map.Where(p => p.Key != "c"));
        Assert.Equal("a=1! b=2!", Text(map));
    }

    [Fact]
    public void After_disposal_streams_are_empty_and_complete()
    {
        var (map, list) = (new ReactiveDictionary<int, int>(), new ReactiveCollection<int>());
        map.Dispose();
        list.Dispose();
        map.ObserveAddRange().Subscribe(_ => m_told.Add("map"), _ => m_told.Add("map done"));
        list.ObserveAddRange().Subscribe(_ => m_told.Add("list"), _ => m_told.Add("list done"));
        map.AddRange([new(1, 1)]);
        list.Add(1);
        Assert.Equal(["map done", "list done"], m_told);
    }

    [Fact]
    public void A_command_runs_its_subscribers_in_order_and_outlives_their_faults()
    {
        EngineParts.Start();
        var faults = 0;
        EngineLog.Sink = _ => faults++;
        var command = new Command<int>();
        var first = command.Subscribe(_ => m_told.Add("gone"));
        command.Subscribe(v =>
        {
            m_told.Add("a" + v);
            if (v == 1) command.Execute(2);
        });
        command.Subscribe(_ => throw new InvalidOperationException("expected"));
        first.Dispose();
        IDisposable? own = null;
        own = command.Subscribe(v =>
        {
            m_told.Add("b" + v);
            own!.Dispose();
            command.Subscribe(w => m_told.Add("new" + w));
        });
        command.Execute(1);
        Assert.Equal(["a1", "a2", "b2"], m_told);
        Assert.Equal(2, faults);
        command.Execute(3);
        Assert.Equal(["a3", "new3"], m_told[3..]);
    }

    [Fact]
    public void Streams_wait_in_frames_of_the_engine()
    {
        EngineParts.Start();
        Time.Scale = 0;
        Observable.Interval(TimeSpan.FromSeconds(0.1)).Subscribe(_ => m_told.Add($"{Time.RealNow:0.00}"));
        Observable.TimerFrame(3).Subscribe(_ => m_told.Add("frame " + Time.Frame));
        for (var i = 0; i < 10; i++) GameLoop.RunFrame(0.025f);
        Assert.Equal(["frame 3", "0.10", "0.20"], m_told);
    }

    private static KeyValuePair<string, string?>[] Pairs(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(p => p.Split('=')).Select(p => KeyValuePair.Create(p[0], p[1].Length == 0 ? null : p[1]))];

    private static string Text(IEnumerable<KeyValuePair<string, string?>> pairs) => string.Join(" ", pairs.Select(p => p.Key + "=" + p.Value));

    private void Hear(IReadOnlyReactiveDictionary<string, string?> map)
    {
        map.ObserveAdd().Subscribe(e => m_told.Add($"add {e.Key} {e.Value}"));
        map.ObserveRemove().Subscribe(e => m_told.Add($"remove {e.Key} {e.Value}"));
        map.ObserveReplace().Subscribe(e => m_told.Add($"replace {e.Key} {e.OldValue} {e.NewValue}"));
        map.ObserveAddRange().Subscribe(e => m_told.Add("range " + Text(e.Items)));
        map.ObserveCountChanged().Subscribe(c => m_told.Add("count " + c));
    }

    private void Hear(IReadOnlyReactiveCollection<int> list)
    {
        list.ObserveAdd().Subscribe(e => m_told.Add($"add {e.Index} {e.Value}"));
        list.ObserveRemove().Subscribe(e => m_told.Add($"remove {e.Index} {e.Value}"));
        list.ObserveReplace().Subscribe(e => m_told.Add($"replace {e.Index} {e.OldValue} {e.NewValue}"));
        list.ObserveMove().Subscribe(e => m_told.Add($"move {e.OldIndex} {e.NewIndex}"));
        list.ObserveReset().Subscribe(_ => m_told.Add("reset"));
        list.ObserveAddRange().Subscribe(e => m_told.Add($"range {e.StartIndex} {string.Join(",", e.Value)}"));
        list.ObserveCountChanged().Subscribe(c => m_told.Add("count " + c));
    }
}
