/*
 * Dresses the avatar and keeps it in step with the view model. OnWake indexes the shared skeleton
 * and subscribes to the selection, the loading flag and the animation commands. OnEnable reads the
 * colour configs and builds the head, then the selected pieces; later changes to the selection
 * take the same path through OnBodyPartAdded. Place clones a piece into its container and has
 * AvatarElement bind it to the bones in m_bones, which therefore must be filled before the first
 * piece arrives. Each BodyElementComponent remembers what its slot holds and what was last asked
 * for.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Avatar;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Animation;
using R3;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>The player's likeness in the hub's 3D scene: a head, and a piece for each slot of the wardrobe.</summary>
public sealed class AvatarSceneObject : Component
{
    private const string LOG_PREFIX = nameof(AvatarSceneObject);

    [Authored] private Animator m_animator = null!;
    [Authored(Meaning = "Shrunk to nothing while the avatar is being dressed")] private Transform m_avatarModelContainer = null!;
    [Authored] private Vector3 m_defaultAvatarModelScale = Vector3.One;
    [Authored(Meaning = "Address of the head's ItemObject")] private string m_headAsset = "";
    [Authored] private List<BodyElementComponent> m_bodyPartContainers = [];
    [Authored(Meaning = "Top of the skeleton that all pieces share")] private SceneObject m_baseRoot = null!;
    [Authored] private Vector3 m_mainScreenPosition;
    [Authored(Meaning = "With the inventory closed")] private Vector3 m_customizationScreenPosition1;
    [Authored(Meaning = "With the inventory open")] private Vector3 m_customizationScreenPosition2;
    [Authored] private Vector3 m_profileScreenPosition = new(0, -0.5f, 0);
    [Authored] private StateMachineEventTranslator m_stateMachineEventTranslator = null!;

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static IFetchService m_fetchService => ServiceLocator.Get<IFetchService>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// The shared skeleton by bone name, handed to each AvatarElement that is placed.
    /// </summary>
    private readonly Dictionary<string, Transform> m_bones = [];
    private List<MaterialConfig>? m_materialConfigs;
    private List<ColorConfig>? m_colorConfigs;

    /// <summary>The last trigger that reached the animator.</summary>
    public string? lastTrigger { get; private set; }

    public void SetMainScreenPosition() => Transform.Position = m_mainScreenPosition;

    public void SetProfileScreenPosition() => Transform.Position = m_profileScreenPosition;

    public void SetCustomizationScreenPosition(bool isInventoryOpen) =>
        Transform.Position = isInventoryOpen ? m_customizationScreenPosition2 : m_customizationScreenPosition1;

    /// <param name="action">Gets the hash of the state that was left.</param>
    public void OnAnimExitAddListener(Action<int> action) => m_stateMachineEventTranslator.m_onAnimExitEvent += action;

    /// <summary>
    /// Needs a delegate equal to the one that was added; a new lambda with the same body would take
    /// nothing off.
    /// </summary>
    public void OnAnimExitRemoveListener(Action<int> action) => m_stateMachineEventTranslator.m_onAnimExitEvent -= action;

    protected override void OnWake()
    {
        // Of bones with the same name the first one found is kept. This runs before any piece is
        // cloned, so no bones of pieces get in.
        foreach (var bone in m_baseRoot.GetComponentsInChildren<Transform>()) m_bones.TryAdd(bone.Object.Name, bone);

        var selected = m_avatarViewModel.avatarItemsHandler.selectedItems;
        Hold(m_avatarViewModel.animationEventCommand.Subscribe(SetTrigger));
        Hold(m_avatarViewModel.setAnimationBoolCommand.Subscribe(SetBool));
        Hold(selected.ObserveAdd().Subscribe(e => OnBodyPartAdded(e.Key, e.Value).Forget(this)));
        Hold(selected.ObserveRemove().Subscribe(e => OnBodyPartRemoved(e.Key)));
        Hold(selected.ObserveReplace().Subscribe(e =>
        {
            // The model repeats what is worn already; taking that off and on again would flicker.
            if (e.OldValue == e.NewValue) return;
            OnBodyPartAdded(e.Key, e.NewValue).Forget(this);
        }));
        // Scaling to zero hides the model while its objects stay active, so the pieces can be
        // built and bound behind the loading state.
        Hold(m_avatarViewModel.needShowAvatarLoading.Subscribe(isLoading =>
            m_avatarModelContainer.LocalScale = isLoading ? Vector3.Zero : m_defaultAvatarModelScale));
        m_stateMachineEventTranslator.m_defaultStateStartEvent += m_avatarViewModel.onDefaultAnimationStartCommand.Execute;
    }

    protected override void OnEnable()
    {
        // Read before CreateAvatar starts, because tinting the pieces looks up materials and
        // colours in these lists.
        m_materialConfigs = m_configService.GetConfig<List<MaterialConfig>>(ConfigsNames.MATERIALS);
        m_colorConfigs = m_configService.GetConfig<List<ColorConfig>>(ConfigsNames.COLORS);
        CreateAvatar().Forget(this);
    }

    protected override void OnDisable()
    {
        // Empties the slots, since OnEnable builds the whole avatar again.
        foreach (var container in m_bodyPartContainers) ClearBodyPart(container);
        // The animator begins anew, and knows of no trigger.
        lastTrigger = null;
    }

    /// <summary>
    /// Raises the loading flag, then places the head and the pieces one after another, and lowers
    /// the flag when the last is done.
    /// </summary>
    private async Task CreateAvatar()
    {
        m_avatarViewModel.setAvatarLoadingCommand.Execute(true);
        await CreateHead();
        // Works on a copy, because the selection may change while a piece is being awaited, and
        // changing a collection breaks a loop over it.
        foreach (var (part, id) in m_avatarViewModel.avatarItemsHandler.selectedItems.ToArray()) await OnBodyPartAdded(part, id);
        m_avatarViewModel.setAvatarLoadingCommand.Execute(false);
    }

    private async Task CreateHead()
    {
        if (FindContainer(BodyPart.HEAD) is not { } container)
        {
            LogService.LogError("Cant find head container", LOG_PREFIX);
            return;
        }
        // The head is placed as its template has it, without the tinting that other pieces get.
        if ((await ItemObject.GetSettings(m_headAsset, m_fetchService))?.object3d is { } head) Place(head, container);
    }

    /// <summary>
    /// Puts an item into a slot: finds the container, notes the wish, looks the item up, loads its
    /// settings, places the clone and tints it. When the item or its template can't be found, it
    /// logs this and the slot keeps what it wore.
    /// </summary>
    private async Task OnBodyPartAdded(BodyPart part, string? itemId)
    {
        if (FindContainer(part) is not { } container)
        {
            LogService.LogWarning($"Cant find body element {part}", LOG_PREFIX);
            return;
        }
        // Noted before the load begins, so that a load already under way can see that it is out of
        // date. If A is asked for and then B, and B arrives first, A finds B noted here and stops.
        container.m_wantedItemId = itemId;
        // No id means an empty slot. The empty wish above also makes a pending load for this slot
        // give up.
        if (string.IsNullOrEmpty(itemId))
        {
            ClearBodyPart(container);
            return;
        }
        if (m_avatarViewModel.avatarItemsHandler.avatarItems.FirstOrDefault(i => i.m_id == itemId) is not { } item)
        {
            LogService.LogError("Cant find avatar item in avatarItems " + itemId, LOG_PREFIX);
            return;
        }
        var settings = await ItemObject.GetSettings(item.m_itemUIConfig?.settings ?? "", m_fetchService);
        // Loads can overtake each other: what was asked for last is worn.
        if (container.m_wantedItemId != itemId) return;
        if (settings?.object3d is not { } template)
        {
            LogService.LogError($"Cant find {nameof(AvatarElement)} component for body part {part} {item.m_itemModel.cId} ", LOG_PREFIX);
            return;
        }
        // A piece without an AvatarColorComponent is finished here and keeps the colours of its
        // template.
        if (Place(template, container).GetComponent<AvatarColorComponent>() is not { } colors) return;
        // Has to come before the next call, which skips a tier whose material hasn't been found
        // yet.
        colors.CreateMaterials();
        colors.SetupMaterialParams(settings, item.m_itemModel.materials, m_materialConfigs, m_colorConfigs);
    }

    private void OnBodyPartRemoved(BodyPart part)
    {
        if (FindContainer(part) is { } container) ClearBodyPart(container);
        else LogService.LogWarning($"Cant find body element {part}", LOG_PREFIX);
    }

    /// <summary>
    /// Replaces what the container holds with a clone of the template, on the avatar's own layer,
    /// and binds it to the shared bones. A clone without an AvatarElement is placed but not bound.
    /// The clone is returned so that the caller can tint it rather than the template.
    /// </summary>
    private SceneObject Place(SceneObject template, BodyElementComponent container)
    {
        ClearBodyPart(container);
        var made = template.Clone(container.m_container.Transform);
        made.SetLayerRecursively(Object.Layer);
        container.m_avatarElement = made.GetComponent<AvatarElement>();
        container.m_avatarElement?.Init(m_bones);
        return made;
    }

    private static void ClearBodyPart(BodyElementComponent container)
    {
        container.m_avatarElement = null;
        // Destroying a piece also runs AvatarElement.OnDestroy, which removes the bone chains it
        // had hung on the shared skeleton. The children are copied first, as destroying them may
        // change the list.
        foreach (var child in container.m_container.Children.ToArray()) child.Object.Destroy();
    }

    /// <summary>
    /// Takes the first container with this part; null when the avatar has no place for it.
    /// </summary>
    private BodyElementComponent? FindContainer(BodyPart part) => m_bodyPartContainers.Find(c => c.m_bodyPart == part);

    private void SetTrigger(AvatarAnimationEventData data)
    {
        // The same trigger twice in a row reaches the animator once, unless the event asks to
        // ignore the last one. After OnDisable the last trigger is null, so the next named one
        // gets through.
        if (data.m_triggerName == lastTrigger && !data.m_ignoreLastTrigger) return;
        lastTrigger = data.m_triggerName;
        m_animator.SetTrigger(data.m_triggerName);
    }

    private void SetBool(AnimationBoolData data) => m_animator.SetBool(data.m_name, data.m_value);
}

/// <summary>The place of one body part.</summary>
public sealed class BodyElementComponent : IAuthoredRecord
{
    [Authored] public SceneObject m_container = null!;
    [Authored] public BodyPart m_bodyPart;

    /// <summary>
    /// Null while the slot is empty, and also when the placed clone has no such component.
    /// </summary>
    public AvatarElement? m_avatarElement;
    /// <summary>
    /// The id last asked for, which may still be loading and so differ from what is worn.
    /// </summary>
    public string? m_wantedItemId;
}
