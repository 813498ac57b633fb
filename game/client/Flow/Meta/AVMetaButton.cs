using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.AVMeta;

/// <summary>Opens the hub. While there is none, the press looks for it.</summary>
public sealed class AVMetaButton : KeelBehaviour
{
    private const float UNINITIALIZED_ALPHA = 0.4f;

    [Authored] private Sprite? m_initializedSprite;
    [Authored] private Sprite? m_uninitializedSprite;
    [Authored(Meaning = "Shows which of the two it is")] private Image? m_image;

    private Button m_button = null!;

    [Dependency] private AVMetaModule hub { get; set; } = null!;

    protected override void OnCreated()
    {
        m_button = GetComponent<Button>()!;
        m_button.Clicked.Add(hub.Open);
        hub.StateChanged += Show;
        Show();
    }

    protected override void OnDestroy() => hub.StateChanged -= Show;

    private void Show()
    {
        m_button.Interactable = hub.isWanted;
        if (m_image == null) return;
        m_image.Sprite = hub.isInitialized ? m_initializedSprite : m_uninitializedSprite;
        m_image.Color = m_image.Color.WithAlpha(hub.isInitialized || !hub.isWanted ? 1 : UNINITIALIZED_ALPHA);
    }
}
