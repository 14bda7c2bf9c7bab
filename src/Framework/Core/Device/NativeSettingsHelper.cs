namespace BrindleCove.Framework.Core.Device;

public static class NativeSettingsHelper
{
    /// <summary>Would open the system's page for the notifications of this game. Not every desktop has one, so none is opened.</summary>
    public static void RedirectToSettings() => LogManager.sendLogWarningEvent("No notification settings to open", LogPriority.HIGH);
}
