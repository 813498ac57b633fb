using System.Numerics;
using Quarry.Engine.Drawing;
using Quarry.Engine.Measuring;

namespace Quarry.Engine.Tests.DrawingTests;

public class ParticleTests
{
    private readonly ParticleSystem m_smoke;
    private readonly ParticleSystem m_sparks;

    public ParticleTests()
    {
        GameLoop.Reset();
        Graphics.Register();
        m_smoke = Make("Smoke", null);
        m_sparks = Make("Sparks", m_smoke.Transform);
        (m_smoke.Burst, m_sparks.Burst, m_sparks.StartLifetime) = (5, 3, 0.3f);
    }

    private static ParticleSystem Make(string name, Transform? parent)
    {
        var made = new SceneObject(name, parent).AddComponent<ParticleSystem>();
        made.Stop();
        (made.PlayOnWake, made.Duration, made.StartLifetime, made.Variety, made.StartSpeed) = (false, 0.1f, 0.6f, 0, 1);
        return made;
    }

    private static void Run(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= 0.05f) GameLoop.RunFrame(0.05f);
    }

    [Fact]
    public void A_light_shines_no_sooner_and_no_longer_than_its_particles_burn()
    {
        var lamp = new SceneObject("Lamp", m_smoke.Transform);
        var light = lamp.AddComponent<Light>();
        lamp.AddComponent<ParticleLight>();
        // The light must be off from the start, since it may be drawn before its first late update.
        Assert.False(light.Enabled);
        m_smoke.Play();
        Run(0.1f);
        Assert.True(light.Enabled);
        Run(0.7f);
        Assert.False(light.Enabled);
    }

    [Fact]
    public void A_whole_tree_plays_once_and_ends_by_itself()
    {
        m_smoke.Play();
        Run(0.05f);
        Assert.Equal((5, 3), (m_smoke.Count, m_sparks.Count));
        Assert.True(m_smoke.IsEmitting);
        Run(0.3f);
        Assert.Equal((5, 0), (m_smoke.Count, m_sparks.Count));
        Assert.False(m_smoke.IsEmitting);
        Assert.True(m_smoke.IsPlaying);
        Run(0.3f);
        Assert.False(m_smoke.IsPlaying);
    }

    [Fact]
    public void Stopped_loops_let_their_last_particles_finish_and_cleared_ones_dont()
    {
        (m_smoke.Loop, m_smoke.Burst, m_smoke.Rate) = (true, 0, 20);
        m_smoke.Play();
        Run(2);
        Assert.InRange(m_smoke.Count, 10, 13);
        m_smoke.Stop();
        Run(0.3f);
        Assert.InRange(m_smoke.Count, 4, 8);
        m_smoke.Clear();
        Assert.False(m_smoke.IsPlaying);
    }

    [Fact]
    public void On_an_inactive_object_nothing_plays()
    {
        m_smoke.Object.SetActive(false);
        m_smoke.Play();
        m_smoke.Object.SetActive(true);
        Run(0.1f);
        Assert.False(m_smoke.IsPlaying);
    }

    [Fact]
    public void Particles_fly_along_the_forward_axis_stay_behind_and_land_on_the_ground()
    {
        m_smoke.Transform.Position = new Vector3(0, 1, 0);
        (m_smoke.Spread, m_smoke.StartSpeed, m_smoke.Gravity, m_smoke.Lands, m_smoke.StartLifetime) = (0, 4, 20, true, 5);
        m_smoke.Play();
        m_smoke.Transform.Position = new Vector3(50, 1, 0);
        Run(2);
        var place = m_smoke.Bounds.Center;
        Assert.Equal(0, place.X, 2);
        Assert.InRange(place.Z, 0.8f, 2);
        Assert.InRange(place.Y, 0, 0.1f);
    }

    [Fact]
    public void Where_a_particle_ends_another_system_throws_its_burst()
    {
        m_smoke.AtEnd = m_sparks;
        m_smoke.BurstAt(new Vector3(0, 2, 0));
        Run(0.65f);
        Assert.Equal(15, m_sparks.Count);
    }

    [Fact]
    public void Steady_rain_allocates_nothing()
    {
        new SceneObject("Camera").AddComponent<Camera>().Transform.Position = new Vector3(0, 0, -5);
        (m_smoke.Loop, m_smoke.Rate, m_smoke.AtEnd) = (true, 300, m_sparks);
        m_smoke.Play();
        Run(3);
        Assert.Equal(0, Measure.AllocatedBytes(() => GameLoop.RunFrame(0.016f), calls: 200));
    }
}
