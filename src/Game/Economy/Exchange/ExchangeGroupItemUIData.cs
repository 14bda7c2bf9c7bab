namespace BrindleCove.Game.Economy.Exchange;

/// <summary>The label that shows how much there is of one item.</summary>
public sealed record ExchangeGroupItemUIData(ExchangeTypeTuple TypeTuple, Label ValueText);
