/*
 * Follows a gacha chest from spawning to opening in a small scene read from markup. The
 * constructor prepares the engine, registers the view's assembly so that the reader can resolve
 * its tag, and makes the scene current. The tests then call the animation event by hand and watch
 * state, scale, particles and rotation.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Scene3D;

public sealed class ChestTests
{
    private readonly BaseGachaChestView m_chest;
    private readonly List<string> m_heard = [];

    public ChestTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(BaseGachaChestView).Assembly);
        var scene = new SceneReader("Chest") { Report = e => throw e }.ReadScene("""
            <scene name="Chest">
              <object name="Chest" id="chest">
                <Animator/>
                <BaseGachaChestView key="crystal" animator="#chest" objToMove="#turn" rotationLimit="30 90"><idleParticles particles="#idle"/></BaseGachaChestView>
                <object name="Turn" id="turn" yaw="10" scale="0"/>
                <object name="Idle" id="idle" active="no"><ParticleSystem/></object>
              </object>
            </scene>
            """);
        Scenes.Replace(scene.Name, scene.Roots);
        m_chest = Scenes.Find<BaseGachaChestView>()!;
        m_chest.m_onChestSpawned.Add(() => m_heard.Add("spawned"));
    }

    private bool IsGlittering => m_chest.Object.FindChild("Idle")!.ActiveSelf;

    [Fact]
    public void A_chest_is_seen_once_it_was_spawned_and_glitters_until_it_is_opened()
    {
        m_chest.Spawn();
        // The chest stays at scale zero right after Spawn and reaches full size within the next
        // six frames, 0.18 seconds in all.
        Assert.Equal(Vector3.Zero, m_chest.objToMove.LocalScale);
        for (var i = 0; i < 6; i++) GameLoop.RunFrame(0.03f);
        Assert.Equal(Vector3.One, m_chest.objToMove.LocalScale);

        m_chest.SpawnEndedAnimationEvent();
        Assert.Equal((ChestState.IDLE, true), (m_chest.currentState, IsGlittering));
        m_chest.Open();
        Assert.Equal((ChestState.OPENING, false), (m_chest.currentState, IsGlittering));
        // Switching the object off shrinks the chest again, ready for another spawn.
        m_chest.Object.SetActive(false);
        Assert.Equal(Vector3.Zero, m_chest.objToMove.LocalScale);
        Assert.Equal(["spawned"], m_heard);
    }

    [Fact]
    public void It_turns_with_the_finger_while_nothing_else_happens()
    {
        m_chest.SpawnEndedAnimationEvent();
        m_chest.RotateChest(new Vector2(0.5f, 0.1f));
        // The turn starts at the authored yaw: 10 plus half of the limit of 90 makes 55.
        Assert.Equal(55, m_chest.objToMove.EulerAngles.Y, 0.01f);
        m_chest.Open();
        // Opening brings back the authored yaw, and swipes no longer count from then on.
        Assert.Equal(10, m_chest.objToMove.EulerAngles.Y, 0.01f);
        m_chest.RotateChest(new Vector2(0.5f, 0));
        Assert.Equal(10, m_chest.objToMove.EulerAngles.Y, 0.01f);
    }
}
