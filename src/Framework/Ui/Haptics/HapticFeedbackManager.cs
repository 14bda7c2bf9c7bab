/*
 * Plays vibrations on the haptic device while it is available and the player has them switched on.
 * PreloadAssets reads the designed clips, and InitializeManager loads the player's setting and
 * asks the device what it can do. The methods that play check CanPlay first, so they do nothing
 * before that or after Dispose. The setting is kept as 0 or 1 in the settings record.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.Haptics;

/// <summary>
/// Fired on every assignment of HapticEnable, even if the value stays the same.
/// </summary>
public sealed record HapticToggleSignal(bool IsHapticOn);

/// <summary>Vibrates, where something can and the player wants it.</summary>
public sealed class HapticFeedbackManager : Manager
{
    public const string HapticsAssetCollectionName = "Haptics";

    [Inject] private SignalBus _signalBus = null!;
    [Inject] private DataManager _dataManager = null!;
    [Inject] private IHapticDevice _device = null!;

    private HapticsCollection? _hapticsCollection;
    private bool _hapticEnable;
    private bool _isDisposed;

    public bool HapticAvailable { get; private set; }

    public bool HapticEnable
    {
        get => _hapticEnable;
        set
        {
            // The field comes first, because SaveData reads it and listeners may ask for the
            // property.
            _hapticEnable = value;
            _signalBus.Fire(new HapticToggleSignal(value));
            SaveData(false);
        }
    }

    private bool CanPlay => !_isDisposed && HapticAvailable && _hapticEnable;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public void PlayFeedback(HapticPreset preset)
    {
        // MediumImpact, for example, is played with amplitude 0.66 and frequency 0.25, while
        // LightImpact has no case of its own and gets 1 and 1.
        if (CanPlay) _device.PlayEmphasis(HapticEmphasis.Of(preset));
    }

    /// <param name="androidPreset">The one that is played.</param>
    /// <param name="iosPreset">Carried by the templates, and not used.</param>
    public void PlayFeedback(HapticPreset androidPreset, HapticPreset iosPreset) => PlayFeedback(androidPreset);

    /// <summary>The device's own pattern for the preset.</summary>
    public void PlayFeedbackOld(HapticPreset preset)
    {
        if (CanPlay) _device.PlayPattern(preset);
    }

    public void PlayFeedbackConstant(float amplitude, float frequency, float duration)
    {
        if (CanPlay) _device.PlayConstant(amplitude, frequency, duration);
    }

    /// <summary>A soft pulse stands in for a clip that is missing.</summary>
    public void PlayHapticClip(string clipName)
    {
        if (!CanPlay) return;
        // The clip is null if the collection wasn't loaded or doesn't know the name.
        if (_hapticsCollection?.GetClipByName(clipName) is { } clip) _device.PlayClip(clip);
        else _device.PlayPattern(HapticPreset.SoftImpact);
    }

    /// <summary>
    /// Doesn't ask CanPlay, so a running vibration can still be stopped after the player has
    /// switched haptics off.
    /// </summary>
    public void StopLoop() => _device.Stop();

    public override void SaveData(bool isImmediate)
    {
        if (Settings is not { } settings) return;
        settings.HapticEnabled = _hapticEnable ? 1 : 0;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings, isImmediate);
    }

    public override void LoadData()
    {
        // Only 1 means on. Going through the property also tells listeners and writes the value
        // back. Without a record the setting stays as it was, which is off at first.
        if (Settings is { } settings) HapticEnable = settings.HapticEnabled == 1;
    }

    public override void Dispose()
    {
        base.Dispose();
        _isDisposed = true;
    }

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<HapticsCollection>(collection =>
        {
            _hapticsCollection = collection;
            // Fills the dictionary that GetClipByName searches; until then no name is found.
            collection?.Init();
        });
        yield return WaitForAssets();
    }

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        HapticAvailable = _device.IsAvailable;
        SetManagerReady();
        yield break;
    }

    private WispSettingsData? Settings => _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS);
}
