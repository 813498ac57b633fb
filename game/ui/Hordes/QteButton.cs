using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>A chance over its place on the screen: one tap takes it, and its ring shows how long there is time.</summary>
public sealed class QteButton : KeelBehaviour
{
    private static readonly Vector3 m_offset = new(0, 1, 0);

    [Authored(Meaning = "Shrinks as the time runs out")] private Image m_cooldownImage = null!;
    [Authored(Meaning = "Shows what kind of chance it is")] private Image m_qteImage = null!;

    private Button m_qteButton = null!;
    private float m_qteCurrentShowTimer;
    private IQte? m_qte;

    /// <summary>Taken or missed.</summary>
    public event Action<QteButton>? QteEnded;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IQteIconProvider qteIconProvider { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    /// <summary>Stays where the place is on the screen now.</summary>
    public void Initialize(IQte qte)
    {
        m_qte = qte;
        var screen = cameraProvider.currentCamera.WorldToScreen(qte.position + m_offset);
        Transform.Position = new Vector3(screen.X, screen.Y, 0);
        Transform.LocalScale = Vector3.One;
        m_qteImage.Sprite = qteIconProvider.GetQteSprite(qte.qteType);
        m_qteCurrentShowTimer = gameSettings.qteShowTimeSec;
        Object.SetActive(true);
    }

    protected override void OnCreated()
    {
        m_qteButton = GetComponent<Button>()!;
        m_qteButton.Clicked.Add(OnClicked);
    }

    protected override void OnUpdate()
    {
        m_qteCurrentShowTimer -= Time.Delta;
        var full = gameSettings.qteShowTimeSec;
        m_cooldownImage.FillAmount = full > 0 ? Math.Clamp(m_qteCurrentShowTimer / full, 0, 1) : 0;
        if (m_qteCurrentShowTimer <= 0) QteEnded?.Invoke(this);
    }

    protected override void OnDestroy() => m_qteButton?.Clicked.Remove(OnClicked);

    private void OnClicked()
    {
        QteEnded?.Invoke(this);
        m_qte!.PerformAction();
    }
}

public sealed class QteButtonsPool : UniversalPool<QteButton>;
