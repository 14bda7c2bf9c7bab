/*
 * Replaces RestClient.RetryTimes with the waits from a server setting each time
 * SettingsUpdatedSignal comes, once Initialize has subscribed.
 */
using BrindleCove.Framework.Backend.Transport;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>Lets the server say how long the game waits before it repeats a request.</summary>
public sealed class RestRetryTimeAssigner : IInitializable
{
    private const string Key = "RestRetryTimes";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>
    /// ServerSettings fires this only for a text unlike the last, so an unchanged answer parses
    /// nothing here.
    /// </summary>
    public void Initialize() => _signalBus.Subscribe<SettingsUpdatedSignal>(SettingsUpdated);

    private void SettingsUpdated()
    {
        var setting = _userManager.getSettings(Key);
        if (string.IsNullOrEmpty(setting)) return;
        try
        {
            // Without a value from GetVersionValue, the times in force stay.
            if (JsonSupport.LoadFromString<Dictionary<string, int[]>>(setting).GetVersionValue(out var seconds))
                RestClient.RetryTimes = seconds;
        }
        catch (Exception e)
        {
            // Unreadable text is only logged, so RetryTimes keeps its former value.
            LogManager.sendLogWarningEvent($"\"{Key}\" can't be read", extra: e.GetExtra());
        }
    }
}
