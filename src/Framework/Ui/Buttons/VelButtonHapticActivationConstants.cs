namespace BrindleCove.Framework.Ui.Buttons;

public static class VelButtonHapticActivationConstants
{
    /// <summary>The remote value that takes the pulses from all buttons.</summary>
    public const string ENABLED_REMOTE_CONFIG_KEY = "vel_button_haptic_enabled";
}
