namespace BrindleCove.Framework.Data;

/// <summary>An exchange that is handed on, with what the log will say about it.</summary>
/// <param name="LogConstant">The reason.</param>
/// <param name="ItemId">What the reason is about.</param>
public sealed record SubmitData(ExchangeData ExchangeData, int LogConstant, int ItemId);
