using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.AVMeta;

/// <summary>Opens the hub. While there is none, the press looks for it.</summary>
public sealed class AVMetaButton : KeelBehaviour
{
    /// <summary>The picture's opacity while there is no hub yet.</summary>
    private const float UNINITIALIZED_SHARE = 0.4f;

    [Authored] private Sprite? m_initializedSprite;
    [Authored] private Sprite? m_uninitializedSprite;
    [Authored(Meaning = "Shows which of the two it is")] private Image? m_image;

    private Button m_button = null!;
    private Color m_color;

    [Dependency] private AVMetaModule hub { get; set; } = null!;

    protected override void OnCreated()
    {
        m_button = GetComponent<Button>()!;
        m_button.Clicked.Add(hub.Open);
        // It can't be clicked yet, but whoever tries learns that it isn't broken.
        m_button.Pressed += () =>
        {
            if (!hub.isWanted) hub.PutOff();
        };
        m_color = m_image?.Color ?? Color.White;
        hub.StateChanged += Show;
        Show();
    }

    protected override void OnDestroy() => hub.StateChanged -= Show;

    private void Show()
    {
        m_button.Interactable = hub.isWanted;
        if (m_image == null) return;
        m_image.Sprite = hub.isInitialized ? m_initializedSprite : m_uninitializedSprite;
        m_image.Color = hub.isInitialized || !hub.isWanted ? m_color : m_color.WithAlpha(m_color.A * UNINITIALIZED_SHARE);
    }
}
