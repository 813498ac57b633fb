using Ambervale.Lodestar;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.AVMeta;

/// <summary>Opens the hub, as soon as there is one.</summary>
public sealed class AVMetaButton : Component
{
    [Authored] private Sprite? m_initializedSprite;
    [Authored] private Sprite? m_uninitializedSprite;
    [Authored(Meaning = "Shows which of the two it is")] private Image? m_image;

    private Button m_button = null!;

    protected override void OnWake()
    {
        m_button = GetComponent<Button>()!;
        m_button.Clicked.Add(LodestarAPI.ShowMetaMainScreen);
        Show(LodestarAPI.isInitializedSuccess);
        if (!LodestarAPI.isInitializedSuccess) LodestarAPI.events.InitCompleteEvent += OnReady;
    }

    protected override void OnDestroy() => LodestarAPI.events.InitCompleteEvent -= OnReady;

    private void OnReady() => Show(true);

    private void Show(bool isReady)
    {
        m_button.Interactable = isReady;
        m_image?.Sprite = isReady ? m_initializedSprite : m_uninitializedSprite;
    }
}
