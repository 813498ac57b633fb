using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>Lays out every picture below an address with its name, as large as bags and windows show it.</summary>
public sealed class IconShow : Component
{
    [Authored] private string m_below = "Icons/";
    [Authored(Meaning = "Copied for each picture; has an image and a label")] private SceneObject m_cell = null!;

    protected override void OnStart()
    {
        foreach (var address in Assets.Catalogs.SelectMany(c => c.Assets).Select(a => a.Address)
            .Where(a => a.StartsWith(m_below, StringComparison.Ordinal)).Distinct())
        {
            var cell = m_cell.Clone(Transform);
            cell.GetComponentInChildren<Label>()!.Text = address[(address.LastIndexOf('/') + 1)..];
            cell.FindDescendant("Icon")!.GetComponent<Image>()!.Sprite = Assets.Load<Sprite>(address);
            cell.SetActive(true);
        }
    }
}
