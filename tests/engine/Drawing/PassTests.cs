using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.DrawingTests;

/// <summary>Additional draw calls, such as outlines, counted by a device that draws nothing.</summary>
public class PassTests
{
    private readonly MeshRenderer m_thing;
    private readonly Camera m_camera;

    public PassTests()
    {
        GameLoop.Reset();
        Graphics.Register();
        m_camera = new SceneObject("Camera").AddComponent<Camera>();
        m_camera.DrawsSky = false;
        m_thing = new SceneObject("Thing") { Transform = { Position = new Vector3(0, 0, 5) } }.AddComponent<MeshRenderer>();
        m_thing.Mesh = new Mesh
        {
            Positions = [Vector3.Zero, Vector3.UnitY, Vector3.UnitX],
            Indices = [0, 1, 2, 0, 1, 2, 0, 1, 2],
            SubMeshes = [new SubMesh(0, 3), new SubMesh(3, 3), new SubMesh(6, 3)],
        };
        m_thing.Mesh.Apply();
        m_thing.SharedMaterials = [Material.Lit(Color.White)];
    }

    private static int CountDraws()
    {
        GameLoop.RunFrame(0.02f);
        return Gpu.Current.DrawCalls;
    }

    [Fact]
    public void A_highlight_draws_every_sub_mesh_once_more()
    {
        Assert.Equal(3, CountDraws());
        var highlight = m_thing.Object.AddComponent<Highlight>();
        highlight.Material = new Material(Shader.Find("Outline")) { Blend = BlendMode.Alpha };
        Assert.Equal(6, CountDraws());
        m_thing.Enabled = false;
        Assert.Equal(0, CountDraws());
        m_thing.Enabled = true;
        highlight.Enabled = false;
        Assert.Equal(3, CountDraws());
    }

    [Fact]
    public void Small_things_far_away_are_left_out_where_quality_is_low()
    {
        m_thing.Transform.Position = new Vector3(0, 0, 100);
        try
        {
            Quality.Level = 2;
            Assert.Equal(3, CountDraws());
            Quality.Level = 0;
            Assert.Equal(0, CountDraws());
            m_camera.FieldOfView = 10;
            Assert.Equal(3, CountDraws());
        }
        finally
        {
            Quality.Level = 1;
        }
    }

    [Fact]
    public void Shadows_are_drawn_anew_only_where_something_moves()
    {
        var sun = new SceneObject("Sun") { Transform = { Rotation = Rotations.Euler(50, 0, 0) } }.AddComponent<Light>();
        sun.Kind = LightKind.Sun;
        Assert.Equal(6, CountDraws());
        Assert.Equal(3, CountDraws());
        m_thing.Transform.Position += Vector3.UnitX;
        for (var i = 0; i < 20; i++) Assert.Equal(6, CountDraws());
        for (var i = 0; i < 20; i++) CountDraws();
        Assert.Equal(3, CountDraws());
        m_camera.Transform.Position += Vector3.UnitY / 2;
        Assert.Equal(3, CountDraws());
        m_camera.Transform.Position -= Vector3.UnitZ * 5;
        Assert.Equal(6, CountDraws());
        m_thing.Enabled = false;
        Assert.Equal(0, CountDraws());
    }

    [Fact]
    public void A_failing_pass_costs_only_itself()
    {
        Graphics.AddPass(_ => throw new InvalidOperationException("broken"));
        Graphics.AddPass(list => list.AddAgain(m_thing, m_thing.SharedMaterials[0]));
        Assert.Equal(6, CountDraws());
    }

    [Fact]
    public void Films_show_marks_on_the_ground_but_no_outlines()
    {
        new SceneObject("Shade") { Transform = { Position = new Vector3(0, 3, 5), Rotation = Rotations.Euler(90, 0, 0) } }.AddComponent<Projector>();
        Graphics.AddPass(list => list.AddAgain(m_thing, m_thing.SharedMaterials[0]));
        Assert.Equal(9, CountDraws());
        m_camera.ShowsHints = false;
        Assert.Equal(6, CountDraws());
    }

    [Fact]
    public void A_projector_falls_only_on_what_it_reaches()
    {
        var projector = new SceneObject("Shade") { Transform = { Position = new Vector3(0, 3, 5), Rotation = Rotations.Euler(90, 0, 0) } }.AddComponent<Projector>();
        Assert.Equal(6, CountDraws());
        projector.Reach = 1;
        Assert.Equal(3, CountDraws());
        projector.Reach = 4;
        projector.Mask = 1 << Layers.Ground;
        Assert.Equal(3, CountDraws());
    }

    [Fact]
    public void A_trail_fades_after_its_object_stops_leaving_one()
    {
        m_thing.Enabled = false;
        var trail = new SceneObject("Blade") { Transform = { Position = new Vector3(0, 0, 5) } }.AddComponent<TrailRenderer>();
        trail.Seconds = 0.1f;
        CountDraws();
        trail.Transform.Position += Vector3.UnitX;
        Assert.Equal(1, CountDraws());
        trail.Emitting = false;
        Assert.Equal(1, CountDraws());
        for (var i = 0; i < 6; i++) CountDraws();
        Assert.Equal(0, CountDraws());
    }

    [Fact]
    public void A_lines_points_are_where_its_space_says()
    {
        var line = new SceneObject("Line") { Transform = { Position = new Vector3(0, 0, 5) } }.AddComponent<LineRenderer>();
        line.Width = 0;
        line.SetPoints(Vector3.Zero, Vector3.UnitX);
        Assert.Equal(new Bounds(Vector3.Zero, Vector3.UnitX), line.Bounds);
        line.InWorld = false;
        line.SetPoint(1, Vector3.UnitY);
        Assert.Equal(new Bounds(new Vector3(0, 0, 5), new Vector3(0, 1, 5)), line.Bounds);
        line.PointCount = 1;
        m_thing.Enabled = false;
        Assert.Equal(0, CountDraws());
    }

    [Fact]
    public void Pictures_of_a_canvas_in_the_world_are_drawn()
    {
        m_thing.Enabled = false;
        UiSystem.Register();
        var canvas = new SceneObject("Sign", null, new RectTransform()) { Transform = { Position = new Vector3(0, 0, 5) } }.AddComponent<Canvas>();
        canvas.InWorld = true;
        var round = new RectTransform();
        new SceneObject("Round", canvas.Transform, round).AddComponent<Image>().Radius = 4;
        round.Pin(new Vector2(0.5f), Vector2.One, Vector2.Zero);
        try
        {
            Shader.Used = [];
            CountDraws();
            Assert.Contains("Ui", Shader.Used);
            Assert.DoesNotContain("Ui+PLAIN", Shader.Used);
        }
        finally
        {
            Shader.Used = null;
        }
    }
}
