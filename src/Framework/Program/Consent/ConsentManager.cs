using System.Collections;

namespace BrindleCove.Framework.Program.Consent;

/// <summary>Becomes Ready once the player has accepted the present terms. What needs consent depends on it.</summary>
public sealed class ConsentManager : Service
{
    private const string PrefKey = "Vel.Consent.AcceptedRevision";

    [Inject] private readonly IConsentHandler _consentHandler = null!;

    private bool _isAsking;

    public override bool AwaitsPlayer => _isAsking;

    public override IReadOnlyList<IService?> GetDependencies() => [_consentHandler];

    /// <summary>Whether advertisers may follow the player. Nothing on a desktop asks for it separately.</summary>
    public bool isATTAuthorized() => true;

    protected override IEnumerator InitializeManager()
    {
        var accepted = Preferences.GetInt(PrefKey);
        if (accepted < ConsentInfo.Revision)
        {
            _isAsking = true;
            _consentHandler.GetUserConsent(accepted != 0, () =>
            {
                Preferences.Set(PrefKey, ConsentInfo.Revision);
                Preferences.Flush();
                _isAsking = false;
            });
            while (_isAsking) yield return null;
        }
        SetManagerReady();
    }
}
