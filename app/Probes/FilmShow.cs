using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using Quarry.Engine.Video;

namespace Quarry.App.Probes;

/// <summary>Shows the film of the player on its object.</summary>
public sealed class FilmShow : Component
{
    [Authored] private TextureImage m_screen = null!;

    protected override void OnStart()
    {
        var player = GetComponent<VideoPlayer>()!;
        player.Prepared += () =>
        {
            player.Target = Hold(new RenderTexture(player.Width, player.Height, depth: false));
            m_screen.Texture = player.Target.Texture;
        };
        player.Play();
    }
}
