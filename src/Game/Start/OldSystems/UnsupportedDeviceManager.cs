using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Start.OldSystems;

/// <summary>Warns whose system is too old for versions to come, so that their progress gets to a safe place in time.</summary>
public sealed class UnsupportedDeviceManager : Manager, IGreeting
{
    private const string FORCE_UNSUPPORTED_KEY = "Brc.Cheat.ForceUnsupportedDevice";
    private const string MIN_ANDROID_SDK_KEY = "UnsupportedDeviceMinAndroidSdk";
    private const string MIN_IOS_VERSION_KEY = "UnsupportedDeviceMiniOSVersion";
    private const string UNSUPPORTED_WARNING_ENABLED = "UnsupportedDeviceWarningEnabled";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private int _minAndroidSdkLevel = 22;
    private int _minIOSVersion = 12;
    private bool _unsupportedWarningEnabled = true;

    public GreetingOrder Order => GreetingOrder.Notice;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    /// <summary>Warns on any system, to see how that looks.</summary>
    public static bool IsForcedToUnsupport() => Preferences.GetInt(FORCE_UNSUPPORTED_KEY) == 1;
    public static void SetForceUnsupported(bool isForced) => Preferences.Set(FORCE_UNSUPPORTED_KEY, isForced ? 1 : 0);

    public bool IsDeviceUnsupported() =>
        IsForcedToUnsupport()
        || (_unsupportedWarningEnabled
            && ((OperatingSystem.IsAndroid() && IsBelow(DeviceHelper.GetAndroidSdkLevel(), _minAndroidSdkLevel))
                || (OperatingSystem.IsIOS() && IsBelow(DeviceHelper.GetMajorOsVersion(), _minIOSVersion))));

    public void Greet()
    {
        if (IsDeviceUnsupported()) _popupManager.Queue(new UnsupportedDeviceWarningPopupData { ComesUnasked = true });
    }

    protected override IEnumerator InitializeManager()
    {
        // A setting that can't be read leaves what is there: nobody must be kept out by a warning.
        _minAndroidSdkLevel = ReadNumber(MIN_ANDROID_SDK_KEY, _minAndroidSdkLevel);
        _minIOSVersion = ReadNumber(MIN_IOS_VERSION_KEY, _minIOSVersion);
        _unsupportedWarningEnabled = _userManager.IsSettingOn(UNSUPPORTED_WARNING_ENABLED, _unsupportedWarningEnabled);
        SetManagerReady();
        yield break;
    }

    private int ReadNumber(string key, int usual) => _userManager.getSettings(key).ParseOrDefault(usual);

    /// <param name="version">-1: unknown.</param>
    private static bool IsBelow(int version, int least) => version >= 0 && version < least;
}
