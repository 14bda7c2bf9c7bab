namespace BrindleCove.Backend.Accounts;

/// <summary>As whom somebody calls.</summary>
/// <param name="Player">0 for the game itself, before it has a player.</param>
/// <param name="IsByPage">
/// They have only opened the player's page in the harbour book, which anybody at this computer can. They may look, and go on as the player
/// with an identity of their own.
/// </param>
internal readonly record struct Login(long Player, bool IsByPage);
