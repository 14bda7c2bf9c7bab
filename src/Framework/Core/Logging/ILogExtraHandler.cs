namespace BrindleCove.Framework.Core.Logging;

/// <summary>Adds common fields to every record. Its value wins over the caller's.</summary>
public interface ILogExtraHandler
{
    IReadOnlyDictionary<string, object?>? GetAccessExtra();
    IReadOnlyDictionary<string, object?>? GetActionExtra();
    IReadOnlyDictionary<string, object?>? GetStateExtra();
    IReadOnlyDictionary<string, object?>? GetPaymentExtra();
    IReadOnlyDictionary<string, object?>? GetDevExtra();
    IReadOnlyDictionary<string, object?>? GetDiffExtra();
    IReadOnlyDictionary<string, object?>? GetPerformanceExtra();
}
