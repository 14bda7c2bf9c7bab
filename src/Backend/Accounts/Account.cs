namespace BrindleCove.Backend.Accounts;

/// <param name="State">One of <see cref="AccountState"/>.</param>
internal sealed record Account(long Number, string State, string Role, string? Language, long Created)
{
    /// <summary>With this role the game lends its player the tools of the makers.</summary>
    public const string Staff = "staff";

    /// <summary>Told to all players as theirs.</summary>
    public const string Country = "US";

    public bool IsDeleted => State == AccountState.Deleted;

    /// <param name="usual">What the backend gives to everybody who has none of their own.</param>
    public string RoleOr(string usual) => Role.Length > 0 ? Role : usual;

    /// <summary>What somebody hears who wants to play as them; none if they may.</summary>
    public Outcome? Refusal => State switch
    {
        AccountState.Active => null,
        AccountState.Banned => Outcome.Refused(403, "account-suspended"),
        AccountState.Locked => Outcome.Refused(403, "account-locked"),
        AccountState.Deleted => Outcome.Refused(451, "account-deleted"),
        _ => throw new InvalidOperationException($"No account can be \"{State}\""),
    };
}

internal static class AccountState
{
    public const string Active = "active";
    public const string Banned = "banned";
    public const string Locked = "locked";
    public const string Deleted = "deleted";
}

/// <summary>A way to log in as a player: an id at a vendor.</summary>
internal sealed record Identity(string Vid, string Uvid, long Added);

/// <summary>Who vouches for identities.</summary>
internal static class Vendors
{
    /// <summary>The game on one device. Its ids work like passwords.</summary>
    public const string Device = "anon";

    /// <summary>The book in the harbour.</summary>
    public const string Book = "ggs";
}
