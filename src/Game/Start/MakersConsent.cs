using BrindleCove.Framework.Program.Consent;

namespace BrindleCove.Game.Start;

/// <summary>Who works on the islands isn't asked what players are asked.</summary>
public sealed class MakersConsent : IConsentHandler
{
    public ServiceState ServiceState => ServiceState.Ready;
    public bool IsReady() => true;
    public void GetUserConsent(bool isUpdated, Action acceptCallback) => acceptCallback();
}
