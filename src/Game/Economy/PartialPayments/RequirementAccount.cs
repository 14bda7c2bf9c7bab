using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>Where a row of a price sends the player for money, and what the log learns when they pay with gems.</summary>
/// <param name="ReasonItem">Number of the building in content.</param>
public sealed record RequirementAccount(BankPopupShowSource BankSource, int ReasonItem, IReadOnlyDictionary<string, object?> LogExtra);
