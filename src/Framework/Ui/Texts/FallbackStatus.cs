namespace BrindleCove.Framework.Ui.Texts;

/// <summary>How the active language was chosen. The numbers are stored.</summary>
public enum FallbackStatus
{
    /// <summary>By the player, or by itself and confirmed since.</summary>
    NotUsing = 0,

    /// <summary>English, because the device's language had to be downloaded and there was no connection yet.</summary>
    Using = 1,

    /// <summary>The device's language, chosen at this start and not saved yet.</summary>
    ReturningToSystem = 2,
}
