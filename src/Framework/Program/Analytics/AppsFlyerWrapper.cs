using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>
/// Starts the attribution service, and tells the backend under which id that one knows this installation. Events may be
/// sent at any time; what comes before the start or after the end is dropped.
/// </summary>
public sealed class AppsFlyerWrapper : Service
{
    private const string AppsFlyerAuxName = "af";
    private const string PrefAppsFlyerAuxName = "af_prefKey";
    private const string NoId = "-";

    private static readonly PerGame<OutsideAttribution?> Started = new();

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConsentManager _consentManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly OutsideAttribution _attribution = null!;
    [Inject(Id = "IsRestarted")] private readonly bool _isGameRestarted = false;

    private string? _conversionData;

    /// <summary>Where the player came from, as far as the attribution service knows.</summary>
    public IReadOnlyDictionary<string, object?> ConversionDataDict { get; private set; } = new Dictionary<string, object?>();

    public static void TrackRichEvent(string eventName, IReadOnlyDictionary<string, string> values) =>
        Started.Value?.LogEvent(eventName, values);

    public static void TrackAdRevenue(string network, double value, string currency) =>
        Started.Value?.LogAdRevenue(network, value, currency);

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _consentManager];

    public override void Dispose()
    {
        Started.Value = null;
        _userManager.OnWispConnect -= CheckAndSendAuxId;
    }

    /// <summary>Tells the backend the id of this installation, unless it knows it.</summary>
    public void CheckAndSendAuxId()
    {
        _userManager.OnWispConnect -= CheckAndSendAuxId;
        var id = _attribution.Id;
        if (string.IsNullOrEmpty(id) || id == Preferences.GetText(PrefAppsFlyerAuxName, NoId)) return;
        _userManager.UserHelper!.CreateAuxUserAsync(
            AppsFlyerAuxName, new AuxUserIDRequest { auxuid = id }, OnAuxUserCreated, OnAuxUserFailed);
    }

    /// <summary>Another player goes on here: the backend has to be told again.</summary>
    public void ResetAuxStatus()
    {
        Preferences.Delete(PrefAppsFlyerAuxName);
        Preferences.Flush();
    }

    protected override IEnumerator InitializeManager()
    {
        _attribution.Start(_userManager.GetWispAppUID(), OnConversionDataReceived);
        if (!_isGameRestarted) _attribution.StartAdRevenueReports();
        SetManagerReady();
        Started.Value = _attribution;

        if (_userManager.PelkoStatus == PelkoStatus.Online) CheckAndSendAuxId();
        else _userManager.OnWispConnect += CheckAndSendAuxId;
        Listen<AppUserIdConflictSignal>(ResetAuxStatus);
        Listen<PlayerChangedSignal>(ResetAuxStatus);
        yield break;
    }

    private static void OnAuxUserCreated(Aux aux)
    {
        Preferences.Set(PrefAppsFlyerAuxName, aux.auxuid ?? NoId);
        Preferences.Flush();
    }

    // Without a network, the next start tries again.
    private static void OnAuxUserFailed(ApiException e)
    {
        if (e.IsUnanswered()) return;
        LogManager.sendLogErrorEvent("Cannot create aux user. Check Details", methodName: nameof(CheckAndSendAuxId), extra: e.GetExtra());
    }

    private void OnConversionDataReceived(string conversionData)
    {
        if (conversionData == _conversionData) return;
        _conversionData = conversionData;
        ConversionDataDict = JsonSupport.LoadFromString<Dictionary<string, object?>>(conversionData);
        _signalBus.Fire(new AppsFlyerConversionDataUpdated(ConversionDataDict));
    }
}
