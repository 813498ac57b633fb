namespace Quarry.Engine.Tests.SceneFiles;

public class ReferenceTests
{
    [Fact]
    public void One_attribute_names_a_whole_list_of_objects()
    {
        GameLoop.Reset();
        ClassRegistry.Add(typeof(ReferenceTests).Assembly);
        var mistakes = new List<string>();
        var scene = new SceneReader("test") { Report = e => mistakes.Add(e.Reason) }.ReadScene("""
            <scene name="Yard">
              <object name="Watch"><StopList stops="#b; #a"/></object>
              <object name="A" id="a"/>
              <object name="B" id="b"/>
            </scene>
            """);
        Assert.Empty(mistakes);
        Assert.Equal(["B", "A"], scene.Roots[0].GetComponent<StopList>()!.Stops.Select(s => s.Name));
    }
}

public sealed class StopList : Component
{
    [Authored] public List<Transform> Stops { get; set; } = [];
}
