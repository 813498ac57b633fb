/*
 * Copies the profile's userName into a label whenever it changes, through a subscription held from
 * waking on, and writes an empty text for null.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Always shows the player's name.</summary>
public sealed class NicknameView : Component
{
    [Authored] private Label m_nicknameText = null!;

    protected override void OnWake() => Hold(ServiceLocator.Get<ProfileViewModel>().userName.Subscribe(name => m_nicknameText.Text = name ?? ""));
}
