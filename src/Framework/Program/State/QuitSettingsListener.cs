/*
 * Carries server settings over into QuitHelper each time SettingsUpdatedSignal comes. Three
 * updates run one after the other, each in its own Guard, and each writes one property. An absent
 * or empty setting leaves that property as it was, and so does text that can't be parsed.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Program.State;

/// <summary>Lets the server settings decide how the game quits. A setting that can't be read changes nothing.</summary>
public sealed class QuitSettingsListener : IInitializable
{
    private const string SETTINGS_BACK_BUTTON_KEY = "QuitOnBackButtonGgl";
    private const string SETTINGS_QUIT_ACTION_KEY = "QuitActionGgl";
    private const string SETTINGS_QUIT_ASYNC = "QuitAsyncGgl";
    private const string SETTINGS_QUIT_ACTION_FOR_DEVICE_KEY = "QuitActionForDevice";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public void Initialize() => _signalBus.Subscribe<SettingsUpdatedSignal>(SettingsUpdated);

    private void SettingsUpdated()
    {
        // Guarded one by one, so that a malformed value in one setting doesn't keep the next two
        // from being read.
        Guard(UpdateQuitAsync);
        Guard(UpdateBackButton);
        Guard(UpdateQuitAction);
    }

    private void UpdateQuitAsync()
    {
        // Parse throws a FormatException for anything but true or false in any case, and Guard
        // turns that into a warning.
        if (Setting(SETTINGS_QUIT_ASYNC) is { } text) _quitHelper.QuitAsync = bool.Parse(text);
    }

    private void UpdateBackButton()
    {
        if (Setting(SETTINGS_BACK_BUTTON_KEY) is { } text
            && JsonSupport.LoadFromString<Dictionary<string, bool>>(text).GetVersionValue(out var isEnabled))
            _quitHelper.EnableQuitOnBackButton = isEnabled;
    }

    /// <summary>
    /// A match for this device goes before the general setting, which is read only when
    /// ActionForDevice gives null. If the device setting is malformed, the exception leaves this
    /// method and the general one isn't tried either.
    /// </summary>
    private void UpdateQuitAction()
    {
        if (ActionForDevice() is { } deviceAction) _quitHelper.QuitAction = deviceAction;
        else if (Setting(SETTINGS_QUIT_ACTION_KEY) is { } text
            && JsonSupport.LoadFromString<Dictionary<string, string>>(text).GetVersionValue(out var action))
            _quitHelper.QuitAction = action.ToEnum(_quitHelper.QuitAction);
    }

    /// <summary>The first action that names a part of this device's model.</summary>
    private QuitActionType? ActionForDevice()
    {
        if (Setting(SETTINGS_QUIT_ACTION_FOR_DEVICE_KEY) is not { } text) return null;
        // A part of the name is enough, but its case counts: "Tab" fits the model "Tab 9", "tab"
        // doesn't. An action with null in place of its list is passed over.
        foreach (var (action, models) in JsonSupport.LoadFromString<Dictionary<string, List<string>?>>(text))
            if (models?.Exists(model => App.Device.Model.Contains(model, StringComparison.Ordinal)) == true)
                return action.ToEnum(_quitHelper.QuitAction);
        return null;
    }

    private string? Setting(string key) => _userManager.getSettings(key) is { Length: > 0 } text ? text : null;

    /// <summary>
    /// Catches only what unreadable text throws; any other exception goes on to whoever fired the
    /// signal.
    /// </summary>
    private static void Guard(Action update)
    {
        try
        {
            update();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or System.Text.Json.JsonException)
        {
            LogManager.sendLogWarningEvent("Quit setting cannot be read", extra: e.GetExtra());
        }
    }
}
