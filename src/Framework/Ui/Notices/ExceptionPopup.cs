namespace BrindleCove.Framework.Ui.Notices;

/// <summary>
/// Covers the game after an error that nobody expected. It stands outside the popup service, which may be what broke.
/// </summary>
public sealed class ExceptionPopup : Component
{
    public const string TemplatePath = "StaticPopups/ExceptionPopup";

    /// <summary>One is open; further errors open no other.</summary>
    public static bool IsFired => throw new NotImplementedException();

    public void SetError(string errorMessage, string stackTrace) => throw new NotImplementedException();

    /// <summary>Staff may read the details and go on.</summary>
    public void SetStaff() => throw new NotImplementedException();
}
