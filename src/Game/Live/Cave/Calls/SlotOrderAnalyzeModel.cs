using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>A call on trial.</summary>
/// <param name="RollResult">What the echoes would show, in the order in which they were drawn.</param>
/// <param name="Rewards">What it would bring.</param>
public sealed record SlotOrderAnalyzeModel(IReadOnlyList<ExchangeData> RollResult, IReadOnlyList<ExchangeData> Rewards);
