namespace BrindleCove.Framework.Program.Consent;

/// <summary>Asks the player.</summary>
public interface IConsentHandler : IService
{
    /// <param name="isUpdated">The player has accepted earlier terms.</param>
    /// <param name="acceptCallback">Called once, when the player accepts. There is no other answer.</param>
    void GetUserConsent(bool isUpdated, Action acceptCallback);
}
