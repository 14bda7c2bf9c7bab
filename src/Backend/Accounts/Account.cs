namespace BrindleCove.Backend.Accounts;

/// <param name="State">"active", "banned", "locked" or "deleted".</param>
internal sealed record Account(long Number, string State, string Role, string? Language, long Created);

/// <summary>A way to log in as a player: an id at a vendor. Whoever knows it is that player, so it is shown to nobody else.</summary>
internal sealed record Identity(string Vid, string Uvid, long Added);
