/*
 * Shows what is worn on one body part and passes a tap on its button to a command supplied through
 * SetCommand. The item comes in through Init and the mark around the slot through SetChosen; these
 * calls don't depend on one another.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The slot of one body part: what is worn there, and the way to what else there is.</summary>
public sealed class AvatarSelectedItemView : Component
{
    [Authored] private BodyPart m_bodyPart;
    [Authored] private AvatarItemView m_avatarItemView = null!;
    [Authored] private Button m_inventoryButton = null!;
    [Authored(Meaning = "Around the slot whose items are listed")] private SceneObject m_chosenMark = null!;

    [Authored(Meaning = "There is something new for this slot")] private IndicatorView m_indicatorView = null!;

    private Command<BodyPart>? m_openInventoryCommand;

    public BodyPart bodyPart => m_bodyPart;

    public void SetCommand(Command<BodyPart> openInventoryCommand) => m_openInventoryCommand = openInventoryCommand;

    public void SetChosen(bool isChosen) => m_chosenMark.SetActive(isChosen);

    public void Init(AvatarItemFullData? item)
    {
        // A worn item is shown without a count or a command; choosing goes through the inventory
        // button instead.
        if (item == null) m_avatarItemView.Hide();
        else m_avatarItemView.Init(new AvatarItemSetupData(item, isShowCount: false, isInteractable: false), null);
    }

    protected override void OnWake()
    {
        // The field is read at the tap, so SetCommand may come after this; until then a tap does
        // nothing.
        m_inventoryButton.Clicked.Add(() => m_openInventoryCommand?.Execute(m_bodyPart));
        m_indicatorView.Init([m_bodyPart.ConvertToString()]);
    }
}
