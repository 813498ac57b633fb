using System.Numerics;
using AV.Q4.Client.Content;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

public sealed class AudioSystem : IAudioSystem, IInitializable, IDisposable
{
    private const string UI_BANK = "UI";
    private const string UI_STRINGS_BANK = "UI.strings";

    private static readonly ILog m_log = new Log<AudioSystem>();

    private readonly Dictionary<string, SoundBank> m_loadedBanks = [];
    private readonly Dictionary<string, int> m_bankRefsCount = [];
    private readonly Dictionary<string, SoundInstance> m_oneShotInstances = [];
    private SoundBus? m_sfxBus;
    private SoundBus? m_musicBus;

    public bool isInitialized { get; private set; }

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize() => InitializeAsync().Forget();

    public void Dispose()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(OnLocationUnload);
        ReleaseBank(UI_STRINGS_BANK);
        ReleaseBank(UI_BANK);
    }

    public async Task<bool> TryLoadBank(string bankName, bool silentValidation = false)
    {
        if (string.IsNullOrEmpty(bankName))
        {
            m_log.Debug("Bank name is empty");
            return false;
        }
        if (TryUpgradeRefsCount(bankName)) return true;
        var address = GetAddressableBundleName(bankName);
        if (!resourceManager.IsAddressExists(address))
        {
            if (!silentValidation) m_log.Error($"Addressable asset with address {address} not found!");
            return false;
        }
        if (await resourceManager.Load<SoundBank>(address) is not { } bank) return false;
        if (TryUpgradeRefsCount(bankName))
        {
            // Another caller was faster, and his is the one that will be released.
            resourceManager.Release(bank);
            return true;
        }
        SoundEvents.LoadBank(bankName, bank);
        m_loadedBanks.Add(bankName, bank);
        m_bankRefsCount.Add(bankName, 1);
        m_log.Info($"Sound bank {bankName} loaded");
        return true;
    }

    public void ReleaseBank(string bankName)
    {
        if (string.IsNullOrEmpty(bankName))
        {
            m_log.Debug("Bank name is empty");
            return;
        }
        if (!m_loadedBanks.TryGetValue(bankName, out var bank))
        {
            m_log.Debug($"Bank {bankName} not loaded");
            return;
        }
        var count = --m_bankRefsCount[bankName];
        if (count > 0)
        {
            m_log.Debug($"Bank {bankName} not released. Refs count {count}");
            return;
        }
        SoundEvents.UnloadBank(bankName);
        resourceManager.Release(bank);
        m_loadedBanks.Remove(bankName);
        m_bankRefsCount.Remove(bankName);
        m_log.Info($"Sound bank {bankName} released");
    }

    public void PlayOneShot(string eventPath, Vector3 position) => m_oneShotInstances[eventPath] = SoundEvents.Play(eventPath, position);

    public void PlayOneShot(SoundRef soundEvent, Vector3 position) =>
        m_oneShotInstances[soundEvent.ToString()] = SoundEvents.Play(soundEvent, position);

    public void Stop(string eventPath) => StopInstance(eventPath);

    public void Stop(SoundRef soundEvent) => StopInstance(soundEvent.ToString());

    public void EnableSound() => SoundEvents.IsMuted = SoundEvents.IsPaused = false;

    public void DisableSound() => SoundEvents.IsMuted = SoundEvents.IsPaused = true;

    public void SetSfxVolume(float volume) => WhenInitialized(() => m_sfxBus!.Volume = volume).Forget();

    public void SetMusicVolume(float volume) => WhenInitialized(() => m_musicBus!.Volume = volume).Forget();

    private static string GetAddressableBundleName(string bankName) =>
        bankName.Contains("SFX/") && bankName.Contains(".bytes") ? bankName : $"SFX/{bankName}.bytes";

    private async Task InitializeAsync()
    {
        try
        {
            signalBus.Subscribe<BeforeLocationUnload>(OnLocationUnload);
            TryLoadBank(UI_BANK).Forget();
            await TryLoadBank(UI_STRINGS_BANK);
            if (!SoundEvents.IsMasterBankLoaded) await Wait.Until(static () => SoundEvents.IsMasterBankLoaded);
            m_sfxBus = SoundBus.Find("bus:/SFX");
            m_musicBus = SoundBus.Find("bus:/Music");
            isInitialized = true;
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private async Task WhenInitialized(Action setVolume)
    {
        try
        {
            if (!isInitialized) await Wait.Until(() => isInitialized);
            setVolume();
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private bool TryUpgradeRefsCount(string bankName)
    {
        if (!m_loadedBanks.ContainsKey(bankName)) return false;
        var count = ++m_bankRefsCount[bankName];
        m_log.Debug($"Bank {bankName} is already loaded. Refs count {count}");
        return true;
    }

    private void StopInstance(string key)
    {
        if (m_oneShotInstances.TryGetValue(key, out var instance) && instance.State is SoundState.Playing or SoundState.Starting) instance!.Stop();
    }

    private void OnLocationUnload() => m_oneShotInstances.Clear();
}
