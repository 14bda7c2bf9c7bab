namespace BrindleCove.Backend.Accounts;

/// <summary>As whom somebody calls.</summary>
/// <param name="Player">0 for the game itself, before it has a player.</param>
/// <param name="IsByPage">
/// They have only opened the player's page in the harbour book, which anybody at this computer can. So they may neither delete the player
/// nor see the identities of their devices. Whoever plays on as the player adds this device to them, and then may do both.
/// </param>
internal readonly record struct Login(long Player, bool IsByPage);
