using System.Numerics;

namespace Quarry.Engine.Tests.Shapes;

public class PhysicsTests
{
    public PhysicsTests() => GameLoop.Reset();

    private static T Shape<T>(Vector3 at, int layer = 0) where T : Collider, new()
    {
        var target = new SceneObject(typeof(T).Name) { Layer = layer };
        target.Transform.Position = at;
        return target.AddComponent<T>();
    }

    [Fact]
    public void A_ray_meets_the_nearest_shape_of_its_layers()
    {
        var box = Shape<BoxCollider>(new Vector3(0, 0, 10));
        box.Transform.Rotation = Rotations.Yaw(45);
        Shape<SphereCollider>(new Vector3(0, 0, 5), Layers.Trigger);
        var ghost = Shape<SphereCollider>(new Vector3(0, 0, 3), Layers.Wall);
        ghost.IsTrigger = true;

        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out var hit, 100, ~Layers.Mask("Trigger"), TriggerMode.Ignore));
        Assert.Same(box, hit.Collider);
        Assert.Equal(10 - MathF.Sqrt(0.5f), hit.Distance, 3);
        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out hit, 100));
        Assert.Same(ghost, hit.Collider);
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, 2));
    }

    [Fact]
    public void Rays_without_length_and_shapes_around_the_origin_are_not_hit()
    {
        var capsule = Shape<CapsuleCollider>(Vector3.Zero);
        var start = new Vector3(0, 1, 0);
        Assert.False(Physics.Raycast(start, Vector3.UnitZ, 5));
        Assert.False(Physics.Raycast(start, Vector3.Zero, 5));
        Assert.False(Physics.Raycast(new Vector3(0, 1, -3), Vector3.UnitZ, 0));
        Assert.False(Physics.Raycast(new Vector3(0, 1, -3), new Vector3(float.NaN), 5));
        // ... but a sweep of no length tells what overlaps.
        Span<RaycastHit> hits = new RaycastHit[4];
        Assert.Equal(1, Physics.CapsuleCast(start, start, 0.1f, Vector3.Zero, hits));
        Assert.Same(capsule, hits[0].Collider);
    }

    [Fact]
    public void Shapes_follow_their_objects_and_vanish_with_them_at_once()
    {
        var sphere = Shape<SphereCollider>(new Vector3(0, 0, 5));
        GameLoop.RunFrame(0.01f);
        sphere.Transform.Position = new Vector3(200, 0, 5);
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, 50));
        sphere.Transform.Position = new Vector3(0, 0, 40);
        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, 50));
        sphere.Enabled = false;
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, 50));
        sphere.Enabled = true;
        sphere.Object.Destroy();
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, 50));
    }

    /// <summary>Rays are computed shape by shape, sweeps by one general method: a thin sweep must agree with a ray.</summary>
    [Fact]
    public void A_thin_sweep_arrives_where_a_ray_does()
    {
        var random = new Random(5);
        var met = 0;
        for (var round = 0; round < 300; round++)
        {
            Collider shape = (round % 4) switch
            {
                0 => Shape<BoxCollider>(Point(3)),
                1 => Shape<SphereCollider>(Point(3)),
                2 => Shape<CapsuleCollider>(Point(3)),
                _ => Slab(),
            };
            shape.Transform.Rotation = Rotations.Euler(Point(180));
            shape.Transform.LocalScale = new Vector3(1.5f);
            var origin = Point(12);
            var direction = (shape.Bounds.Center + Point(0.7f) - origin).Normalized();
            var ray = Physics.Raycast(origin, direction, out var rayHit, 30);
            var sweep = Physics.SphereCast(origin, 0.001f, direction, out var sweepHit, 30);
            if (ray && sweep)
            {
                met++;
                Assert.True(MathF.Abs(rayHit.Distance - sweepHit.Distance) < 0.05f, $"{shape.Name}: {rayHit.Distance} and {sweepHit.Distance}");
                Assert.True(Vector3.Dot(rayHit.Normal, direction) < 0);
            }
            shape.Object.Destroy();
        }
        Assert.True(met > 80, $"only {met} rays hit");

        Vector3 Point(float reach) => new(Value(reach), Value(reach), Value(reach));
        float Value(float reach) => (random.NextSingle() * 2 - 1) * reach;

        static Collider Slab()
        {
            var slab = Shape<MeshCollider>(Vector3.Zero);
            slab.SetTriangles([new(-2, 0, -2), new(2, 0, -2), new(2, 0, 2), new(-2, 0, 2)], [0, 2, 1, 0, 3, 2, 0, 1, 2, 0, 2, 3]);
            return slab;
        }
    }

    private sealed class Listener : Component, ITriggerListener
    {
        public string Log = "";

        public void OnTriggerEnter(Collider other) => Log += "+" + other.Name;

        public void OnTriggerExit(Collider other) => Log += "-" + other.Name;
    }

    [Fact]
    public void Trigger_contacts_come_with_a_step_and_only_then()
    {
        var zone = Shape<BoxCollider>(Vector3.Zero);
        zone.IsTrigger = true;
        var listener = zone.Object.AddComponent<Listener>();
        var visitor = Shape<SphereCollider>(new Vector3(0.5f, 0, 0));
        Assert.Equal("", listener.Log);
        TriggerEvents.Step();
        TriggerEvents.Step();
        visitor.Enabled = false;
        TriggerEvents.Step();
        Assert.Equal("+SphereCollider-SphereCollider", listener.Log);
    }
}
