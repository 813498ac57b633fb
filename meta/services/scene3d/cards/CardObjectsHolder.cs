using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>The places of a card in the 3D scene. Its front faces against the forward axis, as pictures do.</summary>
public sealed class CardObjectsHolder : Component
{
    [Authored] private SceneObject m_front = null!;
    [Authored] private SceneObject m_back = null!;
    [Authored] private SceneObject m_frameHolder = null!;
    [Authored(Meaning = "Belongs to the front and says the card's level")] private SceneObject? m_starObject;
    [Authored] private Label? m_lvlText;

    public SceneObject front => m_front;

    public SceneObject back => m_back;

    public SceneObject frameHolder => m_frameHolder;

    public void ShowLevel(int level) => m_lvlText?.Text = level.ToString();

    public void ShowSide(bool isBack)
    {
        m_front.SetActive(!isBack);
        m_back.SetActive(isBack);
        m_starObject?.SetActive(!isBack);
    }

    public void Clear()
    {
        foreach (var holder in (SceneObject[])[m_back, m_frameHolder, m_front])
        {
            foreach (var child in holder.Children.ToArray()) child.Object.Destroy();
        }
    }
}
