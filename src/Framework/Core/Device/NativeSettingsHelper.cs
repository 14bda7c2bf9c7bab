namespace BrindleCove.Framework.Core.Device;

public static class NativeSettingsHelper
{
    /// <summary>Would open the system's page for the notifications of this game. Desktops have none that a program could open.</summary>
    public static void RedirectToSettings() => LogManager.sendLogWarningEvent("No notification settings to open", LogPriority.HIGH);
}
