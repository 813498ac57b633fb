/*
 * Loads the crowd files for the horde units of a location and keeps the parsed result by the hash
 * of the file's address. LocationInitialized starts LoadLocation, which runs one TryLoad for each
 * distinct config id and raises isInitialized when all have ended. LoadAnimationInfo parses a
 * file, hands its pictures to the TexturesContainer and only then stores the info for
 * GetAnimationInfo. Clear gives the assets back and empties both stores.
 */
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation.Instances.Data;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.Instances;

/// <summary>Fetches the baked clips of every kind of horde unit that a place plans.</summary>
public sealed class BakedAnimLoader : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BakedAnimLoader>();

    /// <summary>Null while a file is on its way, so that nobody fetches it twice.</summary>
    private readonly Dictionary<int, InstanceAnimationInfo?> m_animationInfo = [];

    /// <summary>Everything that this place needs is there.</summary>
    public bool isInitialized { get; private set; }

    [Dependency] private TexturesContainer texturesContainer { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IConfigStorage<HordeCharacterConfig> hordeStorage { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    /// <summary>
    /// Null covers both a key that was never requested and one whose file is still loading.
    /// </summary>
    public InstanceAnimationInfo? GetAnimationInfo(int fileKey) => m_animationInfo.GetValueOrDefault(fileKey);

    public async Task LoadAnimationInfo(int configId)
    {
        var address = hordeStorage.GetConfig(configId)!.animationTexture;
        var key = NameHash.Of(address);
        // Several config ids can share one address. The second call returns at once, while the
        // first may still be loading, so its end does not mean that the info is there;
        // LoadLocation waits for both.
        if (!m_animationInfo.TryAdd(key, null)) return;
        var asset = await resourceManager.Load<BytesAsset>(address) ?? throw new InvalidDataException($"There are no clips at \"{address}\"");
        using var reader = new BinaryReader(new MemoryStream(asset.Data.ToArray()));
        // The reader moves forward only, and arguments are evaluated from left to right: clips,
        // then extra bones, then the pictures on the next line. Changing this order would misread
        // the file.
        var info = new InstanceAnimationInfo(AnimationData.ReadAnimations(reader), ExtraBone.ReadExtraBone(reader), key, asset);
        texturesContainer.ImportAnimationTexture(key, reader);
        m_animationInfo[key] = info;
    }

    public void Clear()
    {
        foreach (var info in m_animationInfo.Values)
        {
            // An entry that is still null has no asset to release.
            if (info != null) resourceManager.Release(info.m_animationTexture);
        }
        m_animationInfo.Clear();
        texturesContainer.Clear();
    }

    protected override void OnCreated()
    {
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    protected override void OnDestroy()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    private void OnLocationInitialized(LocationInitialized signal) => LoadLocation(signal.locationConfig).Forget(this);

    private async Task LoadLocation(LocationConfig location)
    {
        var units = location.defaultState.hordeGroups.Values.SelectMany(g => g.hordeStates).Select(s => s.configId).Distinct();
        await Task.WhenAll(units.Select(TryLoad).ToList());
        // Reached even when TryLoad has logged a failure, so a single kind can still lack its
        // info.
        isInitialized = true;
    }

    /// <summary>One kind that can't be had must not keep the others from coming.</summary>
    private async Task TryLoad(int configId)
    {
        // A file that ends too early raises EndOfStreamException, which is an IOException;
        // ReadCount raises InvalidDataException, and ReadString can raise FormatException for a
        // malformed length. Any other exception passes on through WhenAll and keeps isInitialized
        // from being set.
        try
        {
            await LoadAnimationInfo(configId);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException)
        {
            m_log.Error($"Horde unit {configId} stays away", e);
        }
    }

    /// <summary>
    /// Only the flag falls here; the loaded entries remain until Clear.
    /// </summary>
    private void OnBeforeLocationUnload() => isInitialized = false;
}

/// <summary>One crowd file.</summary>
/// <param name="m_animationTexture">Kept to be released.</param>
public sealed record InstanceAnimationInfo(AnimationData[] m_animationData, ExtraBone? m_extraBone, int m_animationTextureHash,
    BytesAsset m_animationTexture);
