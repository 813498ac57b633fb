/*
 * Lets the player try on a picture or frame, save it, and change the name, and reports each
 * successful change to analytics. FollowVisualIntents ties the intent commands to their handlers.
 * Selecting writes only the selected properties, while saving sends a command through Send and
 * ends in FinishSave. m_previousName and the two prev...InSession properties hold what the next
 * report names as the old value, so UpdatePreviousData has to run on a filled model before the
 * first change; the constructor ties it to the first meta opening of the session.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// The player's name, picture and frame. A choice is only tried on until it is saved.
public sealed partial class ProfileViewModel
{
    /// <summary>
    /// Null until UpdatePreviousData or a successful rename sets it; a null is reported as an empty
    /// string.
    /// </summary>
    private string? m_previousName;

    public ReadOnlyReactiveProperty<string?> profileAvatarId => model.profileAvatarId;

    public ReadOnlyReactiveProperty<string?> profileFrameId => model.profileFrameId;

    /// <summary>All pictures and frames; true where the player owns them.</summary>
    public IReadOnlyReactiveDictionary<string, bool> profileVisualAvailability => model.profileVisuals;

    public ReactiveCollection<string> watchedProfileVisuals => model.watchedProfileVisuals;

    public ReactiveProperty<string?> selectedProfileAvatar { get; } = new(null);

    public ReactiveProperty<string?> selectedProfileFrame { get; } = new(null);

    public ReactiveProperty<bool> hasUnsavedChanges { get; } = new(false);

    public ReactiveProperty<string?> prevProfileAvatarInSession { get; } = new(null);

    public ReactiveProperty<string?> prevProfileFrameInSession { get; } = new(null);

    public Command<string> changeUserName { get; } = new();

    public Command<string?> selectProfileAvatar { get; } = new();

    public Command<string?> selectProfileFrame { get; } = new();

    public Command saveProfileVisuals { get; } = new();

    public Command<string> setProfileAvatar { get; } = new();

    public Command<string> setProfileFrame { get; } = new();

    public Command onChangeNameSuccess { get; } = new();

    public Command<string?> onChangeNameError { get; } = new();

    public Command<string> onSetProfileAvatarSuccess { get; } = new();

    public Command<string?> onSetProfileAvatarError { get; } = new();

    public Command<string> onSetProfileFrameSuccess { get; } = new();

    public Command<string?> onSetProfileFrameError { get; } = new();

    /// <summary>The choice is on its way to the server.</summary>
    public Command onSaveProfileVisualsSuccess { get; } = new();

    public void SetVisualAsWatched(string visualId)
    {
        // A ReactiveCollection accepts duplicates, so this check is what keeps an id from being
        // listed twice.
        if (!watchedProfileVisuals.Contains(visualId)) watchedProfileVisuals.Add(visualId);
    }

    /// <summary>What the next change is reported to have replaced.</summary>
    public void OnProfileLoaded(string? avatarId, string? frameId)
    {
        prevProfileFrameInSession.Value = frameId;
        prevProfileAvatarInSession.Value = avatarId;
    }

    public void UpdatePreviousData()
    {
        m_previousName = userName.CurrentValue;
        OnProfileLoaded(model.profileAvatarId.Value, model.profileFrameId.Value);
    }

    private void FollowVisualIntents()
    {
        selectProfileAvatar.Subscribe(id => Select(selectedProfileAvatar, id));
        selectProfileFrame.Subscribe(id => Select(selectedProfileFrame, id));
        saveProfileVisuals.Subscribe(_ => SaveVisuals());
        // SaveAvatar has an optional second parameter, which a method group can't leave out, hence
        // the lambda. These two commands save at once, with no selection first.
        setProfileAvatar.Subscribe(id => SaveAvatar(id));
        setProfileFrame.Subscribe(SaveFrame);
    }

    private void ChangeUserName(string name) => Send(m_commandFactory.CreateUpdatePlayerNameCommand(name), _ =>
    {
        // The name is read from the model, which is updated before the answer is told, so
        // analytics gets the name as it was stored and not as it was typed.
        var newName = userName.CurrentValue;
        m_analyticsService.ProfileChange("name", m_previousName ?? "", newName ?? "");
        m_previousName = newName;
        onChangeNameSuccess.Execute();
    }, (command, error) =>
    {
        // A null command means the answer belonged to another one, so the error is shown in a
        // general popup and not through onChangeNameError.
        if (command == null) m_errorHandlingService.ShowErrorCommandPopup(null);
        else onChangeNameError.Execute(error);
    });

    /// <summary>
    /// Null and ids missing from profileVisualAvailability leave the selection as it is. Only the
    /// key is tested, not its value, so a picture listed with false can be tried on too.
    /// </summary>
    private void Select(ReactiveProperty<string?> selected, string? id)
    {
        if (id == null || !profileVisualAvailability.ContainsKey(id)) return;
        selected.Value = id;
        FindUnsavedChanges();
    }

    private bool isAvatarChanged => selectedProfileAvatar.Value != model.profileAvatarId.Value;

    private bool isFrameChanged => selectedProfileFrame.Value != model.profileFrameId.Value;

    private void FindUnsavedChanges() => hasUnsavedChanges.Value = isAvatarChanged || isFrameChanged;

    private void SaveVisuals()
    {
        // With both changed, the frame is sent from the avatar's success callback, because only
        // one call may be under way. If the avatar fails, the frame is therefore not sent. The
        // frame's id is read when that callback runs, not here.
        var (avatar, frame) = (isAvatarChanged, isFrameChanged);
        if (!avatar && !frame) return;
        if (!avatar) SaveFrame(selectedProfileFrame.Value!);
        else if (!frame) SaveAvatar(selectedProfileAvatar.Value!);
        else SaveAvatar(selectedProfileAvatar.Value!, () => SaveFrame(selectedProfileFrame.Value!));
        onSaveProfileVisualsSuccess.Execute();
    }

    private void SaveAvatar(string id, Action? andThen = null) => Send(m_commandFactory.CreateSetProfileAvatarCommand(id), command =>
    {
        // The id comes from the request that was answered, not from the selection, which may have
        // moved on during the call.
        var saved = command.request.data.avatarId;
        FinishSave("avatar", saved, selectedProfileAvatar, prevProfileAvatarInSession, model.profileAvatarId);
        onSetProfileAvatarSuccess.Execute(saved);
        // Comes after FinishSave, so the avatar is fully recorded before the next command goes
        // out. Until the frame is saved too, hasUnsavedChanges stays true.
        andThen?.Invoke();
    }, (_, error) => onSetProfileAvatarError.Execute(error));

    private void SaveFrame(string id) => Send(m_commandFactory.CreateSetProfileFrameCommand(id), command =>
    {
        var saved = command.request.data.frameId;
        FinishSave("frame", saved, selectedProfileFrame, prevProfileFrameInSession, model.profileFrameId);
        onSetProfileFrameSuccess.Execute(saved);
    }, (_, error) => onSetProfileFrameError.Execute(error));

    private void FinishSave(string kind, string saved,
        ReactiveProperty<string?> selected, ReactiveProperty<string?> previous, ReactiveProperty<string?> current)
    {
        // The report must come before previous is overwritten. Going from "a1" to "a2", it tells
        // a1 and a2; then previous takes the model's value, already a2, and serves as the old
        // value of the next change.
        m_analyticsService.ProfileChange(kind, previous.Value ?? "", saved);
        selected.Value = saved;
        previous.Value = current.Value;
        FindUnsavedChanges();
    }
}
