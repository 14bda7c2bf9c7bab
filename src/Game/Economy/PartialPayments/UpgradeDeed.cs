using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>An upgrade as its button sees it.</summary>
/// <param name="Progress">What has been paid for it.</param>
/// <param name="IsAllowed">The player has come far enough.</param>
/// <param name="TellWhy">Says why they haven't.</param>
/// <param name="BankSource">From where the bank is opened.</param>
/// <param name="MissingItems">What is said when the rest can be bought, and the number of that purchase.</param>
/// <param name="Complete">Everything is there: pays it, and the thing grows.</param>
public sealed record UpgradeDeed(
    PartialProgressModel Progress, Func<bool> IsAllowed, Action TellWhy, BankPopupShowSource BankSource,
    (string InfoKey, int Reason) MissingItems, Action Complete);
