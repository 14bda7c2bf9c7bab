using System.Globalization;

namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>Would tell which advertisement brought the player. Nobody advertises here, so they have all come by themselves.</summary>
public sealed class OutsideAttribution() : OutsideService("Attribution")
{
    /// <summary>By which the service would know this installation. Nobody is followed here, so there is none.</summary>
    public string Id { get; init; } = "";

    /// <param name="conversionDataReceived">Called with a JSON object that tells where the player came from.</param>
    public void Start(string customerUserId, Action<string> conversionDataReceived)
    {
        Note("started");
        Answer(() => conversionDataReceived("""{"af_status":"Organic"}"""));
    }

    public void StartAdRevenueReports() => Note("reports ad revenue");

    public void LogAdRevenue(string network, double value, string currency) =>
        Note(string.Create(CultureInfo.InvariantCulture, $"{network} paid {value} {currency}"));

    public void LogEvent(string eventName, IReadOnlyDictionary<string, string> values) =>
        NoteEvent(eventName, values.Select(value => $"{value.Key} {value.Value}"));
}
