/*
 * Asks the core whether its dependencies are available and turns the answer into the state of this
 * service. The wrappers for analytics and crash reports name it as a dependency.
 */
using System.Collections;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>Starts what analytics, crash reports and remote values share, once the player has accepted the terms.</summary>
public sealed class FirebaseWrapper : Service
{
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject] private readonly OutsideCore _core = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_consentManager];

    protected override IEnumerator InitializeManager()
    {
        // Null means that no answer has come yet; the coroutine waits frame by frame for as long
        // as that lasts.
        string? status = null;
        try
        {
            // Only the call stands in the try, as C# allows no yield return in a try with a catch.
            _core.CheckDependencies(answer => status = answer);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Outside services cannot start", extra: e.GetExtra());
            SetState(ServiceState.Failed);
            yield break;
        }
        while (status == null) yield return null;

        if (status == OutsideCore.Available)
        {
            SetManagerReady();
            yield break;
        }
        LogManager.sendLogErrorEvent("Could not resolve all Firebase dependencies: " + status);
        SetState(ServiceState.DependenciesFailed);
    }
}
