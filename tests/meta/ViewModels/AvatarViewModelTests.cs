using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class AvatarViewModelTests : IDisposable
{
    private readonly HubSession m_hub = new();
    private readonly AvatarViewModel m_avatar;

    public AvatarViewModelTests()
    {
        m_hub.LoadConfigs();
        m_avatar = new AvatarViewModel(m_hub.Model, m_hub.Configs, null!, m_hub.Factory, m_hub.Queue, m_hub, m_hub);
    }

    private IAvatarItemsHandler Items => m_avatar.avatarItemsHandler;

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void A_jacket_is_put_on_and_then_improved_with_a_potion()
    {
        var jacket = m_hub.Model.items.First(i => i.Value.type.GetBodyPart() == BodyPart.BODY && i.Key != m_hub.Model.avatarSelectedItems[BodyPart.BODY]).Key;
        m_avatar.selectItemCommand.Execute(new AvatarSelectItemData { m_bodyPart = BodyPart.BODY, m_itemId = jacket });
        Assert.Equal(jacket, Items.selectedItems[BodyPart.BODY]);
        m_hub.Run(() => m_hub.Model.avatarSelectedItems[BodyPart.BODY] == jacket);
        Assert.Equal([jacket], Items.avatarItems.Where(i => i.m_isSelected && i.m_itemModel.type.GetBodyPart() == BodyPart.BODY).Select(i => i.m_id));

        var level = Find(jacket)!.m_itemModel.level ?? 1;
        var potion = Items.avatarItems.Where(i => i.m_expPotConfig != null).MaxBy(i => i.m_grantExp)!.m_id;
        Items.selectItemAsSourceForUpgradeCommand.Execute(jacket);
        Items.selectItemAsDonorForUpgradeCommand.Execute(potion);
        Assert.True(Find(potion)!.m_isDonor);
        m_hub.Await(Items.confirmUpgradeItemCommand.Execute, Items.sourceItemSuccessfullyUpgradeCommand.Select(id => (object?)id));
        Assert.True(Find(jacket)!.m_itemModel.level > level);
        Assert.Null(Find(potion));
        Assert.Empty(Items.donorItemsForUpgrade);

        // The same item once more: nothing is chosen any longer.
        Items.selectItemAsSourceForUpgradeCommand.Execute(jacket);
        Assert.Equal("", Items.sourceItemForUpgrade.CurrentValue);
    }

    [Fact]
    public void Whoever_changes_screens_while_the_avatar_ends_a_gesture_sees_the_pose_of_the_last_one()
    {
        // The pause before a gesture runs in the engine's frames.
        EngineParts.Start();
        var configs = m_hub.Configs.GetConfig<AvatarAnimationsConfig>(ConfigsNames.AVATAR_ANIMATIONS_CONFIGURATION)!;
        configs.states[AvatarConstants.AVATAR_SCREEN_CONFIGURED_STATE].timeToSwitchFromDefault = 0.1f;
        var triggers = new List<string>();
        m_avatar.animationEventCommand.Subscribe(e => triggers.Add(e.m_triggerName));
        m_avatar.changeStateCommand.Execute(AvatarConstants.AVATAR_SCREEN_CONFIGURED_STATE);
        m_avatar.onDefaultAnimationStartCommand.Execute();
        m_hub.Run(() => triggers.Count == 2);

        m_avatar.changeStateCommand.Execute(AvatarConstants.CUSTOMIZE_SCREEN_STATE);
        m_avatar.changeStateCommand.Execute(AvatarConstants.AVATAR_SCREEN_CONFIGURED_STATE);
        m_avatar.onDefaultAnimationStartCommand.Execute();
        Assert.Equal(["stand", triggers[1], "idleEnd", "stand"], triggers);
    }

    private AvatarItemFullData? Find(string id) => Items.avatarItems.FirstOrDefault(i => i.m_id == id);
}
