using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>The player receives a buff: its sub-type names it, its value goes with it.</summary>
public sealed record ExchangeBuffAddedSignal(ExchangeData ExchangeData);
