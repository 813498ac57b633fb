/*
 * Dresses the crystal chest for the current gacha and swaps its whole parts for broken ones.
 * ChangeState lets the base class do its work first and then adds colours, parts and sound. The
 * look is found by gacha type and, for events, by the event's id. The light on the walls is shared
 * with the surroundings, so OnWake remembers their own colour and OnDisable gives it back.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using R3;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>How the crystal looks for one kind of chest.</summary>
public sealed class CristalChestViewData : IAuthoredRecord
{
    [Authored] public GachaType type { get; set; }

    [Authored(Meaning = "For chests of an event: which one")] public string eventId { get; set; } = "";

    [Authored] public Material? material { get; set; }

    [Authored(Meaning = "Of what glitters around it")] public Color color { get; set; } = Color.White;

    [Authored(Meaning = "What the walls throw back of it")] public Color wallLight { get; set; }
}

/// <summary>A crystal that has another colour for each kind of chest, and breaks when it is opened.</summary>
public sealed class CristalChestView : BaseGachaChestView
{
    [Authored] private List<MeshRenderer> m_fullCristalParts = [];
    [Authored] private List<MeshRenderer> m_brokenCristalParts = [];
    [Authored] private List<CristalChestViewData> m_viewData = [];
    [Authored(Meaning = "Effects in the crystal's colour")] private List<ParticleSystem> m_colouredParticles = [];
    [Authored] private AudioMeta? m_openingGachaSound;
    [Authored(Meaning = "Takes on the crystal's light while it stands there")] private MetaGI? m_walls;

    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private Color m_ownWallLight;

    public override async Task ChangeState(ChestState state)
    {
        // For SPAWN this lasts as long as the base class's delay, so the colours are set after it;
        // the other states go on without a wait.
        await base.ChangeState(state);
        // The player may have gone elsewhere meanwhile, where its light has no business.
        if (!IsActiveAndEnabled) return;
        if (state == ChestState.SPAWN) SetupColorsAndMaterials();
        if (state is ChestState.SPAWN or ChestState.IDLE) ChangeBrokenPartVisibility(false);
        // A player who skips gets no opening sound; one who skips later has it stopped by the
        // subscription made in OnWake.
        if (state == ChestState.OPENING && !m_gachaViewModel.skipOpenGacha.CurrentValue) m_openingGachaSound?.Play();
    }

    [AuthoredAction]
    public void CristalPartChangeAnimationEvent() => ChangeBrokenPartVisibility(true);

    protected override void OnWake()
    {
        // Needed for the start angle, without which every turn would begin from zero.
        base.OnWake();
        m_ownWallLight = m_walls?.globalIlluminationColor ?? default;
        Hold(m_gachaViewModel.skipOpenGacha.Where(isSkipped => isSkipped).Subscribe(_ => m_openingGachaSound?.Stop()));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        LightWalls(m_ownWallLight);
    }

    private void LightWalls(Color light)
    {
        if (m_walls.OrNull() is not { } walls) return;
        walls.globalIlluminationColor = light;
        walls.UpdateGI();
    }

    private void ChangeBrokenPartVisibility(bool isBroken)
    {
        // The two lists are switched in opposite ways, so whole and broken parts are not shown
        // together. A clip calls for the broken ones, and the next SPAWN or IDLE brings the whole
        // ones back.
        foreach (var part in m_brokenCristalParts) part.Object.SetActive(isBroken);
        foreach (var part in m_fullCristalParts) part.Object.SetActive(!isBroken);
    }

    private void SetupColorsAndMaterials()
    {
        var gacha = m_gachaViewModel.currentGacha.CurrentValue;
        // Without a current gacha the type is NONE, which needs an entry in the view data like any
        // other type.
        var type = gacha?.m_key.GetGachaType() ?? GachaType.NONE;
        var eventId = "";
        if (type == GachaType.EVENT)
        {
            if (m_configService.FindEventOfGacha(gacha!.m_id) is not { } gameEvent)
            {
                LogService.LogError($"Cant find gameEventConfig for gacha view {type}", nameof(CristalChestView));
                // Leaving here, or below when no entry fits, keeps the materials, colours and wall
                // light as they were.
                return;
            }
            eventId = gameEvent.id;
        }
        // Both fields must match. For types other than EVENT the id keeps its starting value, so
        // such an entry should leave eventId at its default.
        if (m_viewData.Find(d => d.type == type && d.eventId == eventId) is not { } look)
        {
            LogService.LogError($"Cant find view data for gacha {type}", nameof(CristalChestView));
            return;
        }
        foreach (var part in m_fullCristalParts.Concat(m_brokenCristalParts))
        {
            // Replaces the whole list of materials by one. An entry without a material keeps the
            // present ones, while its colours still apply.
            if (look.material != null) part.SharedMaterials = [look.material];
        }
        foreach (var effect in m_colouredParticles) effect.StartColor = look.color;
        LightWalls(look.wallLight);
    }
}
