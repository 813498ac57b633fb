/*
 * Drives SceneObjectViewService over a small scene read from inline XML, in which a host's own
 * camera and lamp stand beside a hub with its holder. The constructor puts the scene in place and
 * hands the service the Container root and the holder; the tests then call the service and ask
 * Scenes what is still active or enabled. Scenes is static, but xUnit builds a new instance for
 * each test, so each begins with a freshly read scene.
 */
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Meta.Tests.Scene3D;

public sealed class SceneViewTests
{
    /// <summary>
    /// OffCamera is disabled from the start, so a switch back that enabled every camera would show
    /// up in the test.
    /// </summary>
    private const string Scene = """
        <scene name="Host">
          <object name="HostCamera" id="eye"><Camera/></object>
          <object name="OffCamera"><Camera enabled="no"/></object>
          <object name="Lamp"><Light/></object>
          <object name="Container"/>
          <object name="Hub">
            <SceneObjectsViewHolder camera="#camera" camera3d="#camera3d" background="#background" backParticles="#background" sceneObjects="#card; #cards"
              baseGachaChestViews="#chest" metaActiveObjectsHolder="#sun"/>
            <object name="Camera" id="camera"><Camera fieldOfView="90"/></object>
            <object name="Camera3d" id="camera3d"><Camera enabled="no"/></object>
            <object name="Background" id="background" at="0 0 10"><MeshRenderer/></object>
            <object name="Sun" id="sun"><Light/></object>
            <object name="Card" id="card" active="no"><TimelinePlayer/></object>
            <object name="Cards" id="cards" active="no"><Light/></object>
            <object name="Chest" id="chest"><BaseGachaChestView key="crystal" objToMove="#chest"/></object>
          </object>
        </scene>
        """;

    private readonly SceneObjectViewService m_service = new();
    private readonly SceneObjectsViewHolder m_holder;

    public SceneViewTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(SceneObjectViewService).Assembly);
        var scene = new SceneReader("Host") { Report = e => throw e }.ReadScene(Scene);
        // Find looks in the scenes that are in place, so Replace comes first. The mesh is set
        // before Init because the background test calls nothing more: the scale it checks must
        // already result from this set-up.
        Scenes.Replace(scene.Name, scene.Roots);
        m_holder = Scenes.Find<SceneObjectsViewHolder>()!;
        m_holder.background.GetComponent<MeshRenderer>()!.Mesh = Square();
        Assert.Null(m_service.Init(scene.Roots.Find(r => r.Name == "Container")!, m_holder));
    }

    [Fact]
    public void The_hosts_cameras_and_lights_come_back_as_they_were()
    {
        m_service.PrepareSceneForMetaSwitch(true);
        // Cameras are listed before lights. Here the host's two are off; after the switch back the
        // hub's Camera is off instead, and OffCamera is still missing because it was off before.
        Assert.Equal("Camera Sun", On());
        m_service.PrepareSceneForMetaSwitch(false);
        Assert.Equal("HostCamera Lamp Sun", On());

        string On()
        {
            // Both objects are activated first, so that the answer depends on the components'
            // Enabled flags and not on a hidden object.
            m_service.sceneCamera.Object.SetActive(true);
            m_holder.SetMetaActiveObjectsVisibility(true);
            return string.Join(' ', Scenes.FindAll<Camera>().Where(c => c.Enabled).Select(c => c.Name).Concat(Scenes.FindAll<Light>().Where(l => l.Enabled).Select(l => l.Name)));
        }
    }

    [Fact]
    public void Things_are_shown_by_kind_and_chests_by_key()
    {
        Assert.Equal("Card", m_service.EnableScreen<Quarry.Engine.Timelines.TimelinePlayer>()!.Name);
        // While a screen is shown, switching the camera off has no effect; the same assignment
        // works once all scene objects are disabled.
        m_service.enableCamera = false;
        Assert.True(m_service.enableCamera);
        m_service.DisableAllScenesObjects();
        m_service.enableCamera = false;
        Assert.False(m_service.enableCamera);

        Assert.Null(m_service.EnableScreen<BaseGachaChestView>("iron"));
        Assert.True(m_service.EnableScreen<BaseGachaChestView>("crystal")!.Object.ActiveSelf);
        m_service.DisableAllChests();
        // Find is called without includeInactive, so null means that the chest is hidden, not that
        // it is destroyed.
        Assert.Null(Scenes.Find<BaseGachaChestView>());
    }

    [Fact]
    public void The_background_covers_the_picture()
    {
        // At 10 units a right angle sees 20 of height; the square is 2 high and must be as wide as the screen, too.
        Assert.Equal(10 * Screen.Width / Screen.Height, m_holder.background.Transform.LocalScale.X, 0.01f);
        // One scale serves both axes, so the larger need wins. On a 16:9 screen the height needs
        // 10 and the width 17.78, and both become 17.78.
        Assert.Equal(m_holder.background.Transform.LocalScale.X, m_holder.background.Transform.LocalScale.Y);
    }

    /// <summary>
    /// Corners at -1 and 1 make the side 2 long, so the scale is half the size to be covered.
    /// </summary>
    private static Mesh Square()
    {
        var mesh = new Mesh { Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)], Indices = [0, 1, 2, 0, 2, 3] };
        mesh.Apply();
        return mesh;
    }
}
