/*
 * Carries the values of one purchase to LogRecord, which reads them by reflection. Declaration
 * order is therefore output order, and a null member is missing from the JSON, while ToString
 * still prints its name with nothing behind it.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A purchase.</summary>
public sealed class PaymentLog : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public long? playerId { get; set; }
    public string? paymentVendorId { get; set; }
    public long? logTime { get; set; }
    public long? deviceId { get; set; }
    public double? usdExchangeRate { get; set; }
    public long? itemCount { get; set; }
    public long? itemId { get; set; }
    public string? currency { get; set; }
    public double? amount { get; set; }
    public object? extra { get; set; }
    public object? system { get; set; }
    public string? offerType { get; set; }
    public long? testId { get; set; }
    public string? testGroup { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? orderId { get; set; }
    public string? status { get; set; }
    public long? gameVersion { get; set; }
    /// <summary>
    /// LogRecord.ToString swaps this with the member after it, so another property must follow.
    /// </summary>
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
}
