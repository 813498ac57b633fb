using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>The chest behind the screen: it turns with the finger, and makes way for the next one.</summary>
public sealed partial class GachaScreenView
{
    [Authored(Meaning = "Only a place to drag on: the chest turns as far as its content moves")] private ScrollView m_scrollRect = null!;
    [Authored] private float m_rotationSensitive = 1;

    private BaseGachaChestView? m_gachaChestView;

    private string chestKey => currentGacha?.m_uiConfig?.chestKey ?? "";

    private void ShowChest()
    {
        m_gachaChestView = m_sceneObjectViewService.EnableScreen<BaseGachaChestView>(chestKey);
        m_gachaChestView?.m_onChestSpawned.Add(ResetRotation);
        m_gachaChestView?.Spawn();
    }

    private void HideChest() => m_gachaChestView?.Close();

    private void ResetRotation() => m_scrollRect.NormalizedPosition = Vector2.Zero;

    private void RotateChest()
    {
        if (m_gachaChestView == null)
        {
            LogService.LogError("Init chest before view it", LOGGER_HEADER);
            return;
        }
        if (!m_tutorialViewModel.IsFinished(m_tutorialId)) return;
        var moved = m_scrollRect.Content!.AnchoredPosition * m_scrollRect.Rect.WorldScale.X / Screen.Width;
        m_gachaChestView.RotateChest(-moved * m_rotationSensitive);
    }

    private void OnGachaChanged()
    {
        SetupButtons();
        // The chest may have been chosen by another way than the carousel.
        CentreCarousel();
        if (m_gachaChestView == null) return;
        var isSame = m_gachaChestView.key == chestKey;
        if (isSame && m_gachaChestView.currentState == ChestState.OPENING) return;
        ForgetChestChange();
        m_gachaChestView.m_onChestClosed.Add(isSame ? SpawnAgain : SpawnNext);
        m_gachaChestView.Close();
    }

    private void SpawnAgain()
    {
        ForgetChestChange();
        m_gachaChestView!.Spawn();
    }

    private void SpawnNext()
    {
        m_sceneObjectViewService.DisableScreen<BaseGachaChestView>(m_gachaChestView!.key);
        ForgetChest();
        ShowChest();
    }

    /// <summary>Nothing that it does concerns a screen that nobody sees.</summary>
    private void ForgetChest()
    {
        ForgetChestChange();
        m_gachaChestView?.m_onChestSpawned.Remove(ResetRotation);
        m_gachaChestView = null;
    }

    private void ForgetChestChange()
    {
        m_gachaChestView?.m_onChestClosed.Remove(SpawnAgain);
        m_gachaChestView?.m_onChestClosed.Remove(SpawnNext);
    }
}
