namespace BrindleCove.Framework.Data;

/// <summary>An exchange that is handed on, with what the log will say about it.</summary>
/// <param name="exchangeData">What changes hands.</param>
/// <param name="logConstant">The reason.</param>
/// <param name="itemId">What the reason is about.</param>
public class SubmitData(ExchangeData exchangeData, int logConstant, int itemId)
{
    public ExchangeData ExchangeData { get; } = exchangeData;
    public int LogConstant { get; } = logConstant;
    public int ItemId { get; } = itemId;
}
