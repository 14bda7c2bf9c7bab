using System.Globalization;
using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.Analytics;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>
/// Tells the attribution service how the players of a release fare, whatever has brought them. This game counts as one in development, also
/// on sale (see <see cref="PelkoSettings.Platform"/>): before a real service hears of anybody, <see cref="CanSendEventLog"/> has to change.
/// </summary>
public sealed class AppsFlyerLogger : PassiveLogger
{
    /// <summary>While this preference exists, everybody counts.</summary>
    public const string CheatKey = "Cheat.AppsFlyer.CanSendEventLog";

    private const string RewardedAdPaid = "af_rewarded_ad_watch";
    private const string AdNetwork = "admob";

    private static readonly Dictionary<string, string> EmptyDictionary = [];

    [Inject] private readonly AppsFlyerWrapper _appsFlyerWrapper = null!;
    [Inject] private readonly UserManager _userManager = null!;

    private bool CanSendEventLog => _appsFlyerWrapper.IsReady()
        && (Preferences.Has(CheatKey)
            || (_userManager.DevelopmentPlatform == DevelopmentPlatform.Release && _userManager.GetUserType() == UserType.Player));

    public override void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    {
        if (!CanSendEventLog) return;
        if (actionId == LogConstants.REWARDED_AD_PAID) ReportFilm(extra);
        foreach (var milestone in Milestones.Of(actionId, itemId, extra)) AppsFlyerWrapper.TrackRichEvent(milestone, EmptyDictionary);
    }

    public override void LogPayment(
        long itemId, double price, string? currencyCode, string? offerType, string? paymentVendorId, long orderId, string? status,
        Extra? extra, int testId, long logTime)
    {
        if (!CanSendEventLog) return;
        AppsFlyerWrapper.TrackRichEvent("af_purchase", new Dictionary<string, string>
        {
            ["af_content_id"] = itemId.ToString(CultureInfo.InvariantCulture),
            ["af_revenue"] = price.ToString("0.00", CultureInfo.InvariantCulture),
            ["af_currency"] = currencyCode ?? "",
        });
    }

    /// <summary>What an advertiser has paid for a film. For films of our own nobody pays, so none is reported yet.</summary>
    private static void ReportFilm(Extra? extra)
    {
        var currency = extra?.GetValueOrDefault("currencyCode") as string ?? "-";
        var value = Convert.ToDouble(extra?.GetValueOrDefault("adValue") ?? 0.0, CultureInfo.InvariantCulture);
        AppsFlyerWrapper.TrackRichEvent(RewardedAdPaid, new Dictionary<string, string>
        {
            ["af_currency"] = currency,
            ["af_revenue"] = value.ToString(CultureInfo.InvariantCulture),
        });
        AppsFlyerWrapper.TrackAdRevenue(AdNetwork, value, currency);
    }
}
