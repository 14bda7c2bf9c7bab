namespace BrindleCove.Backend.Accounts;

/// <param name="State">"active", "banned", "locked" or "deleted".</param>
internal sealed record Account(long Number, string State, string Role, string? Language, long Created)
{
    /// <summary>With this role the game lends its player the tools of the makers.</summary>
    public const string Staff = "staff";

    /// <summary>Told to all players as theirs.</summary>
    public const string Country = "US";

    public bool IsDeleted => State == "deleted";

    /// <param name="usual">What the backend gives to everybody who has none of their own.</param>
    public string RoleOr(string usual) => Role.Length > 0 ? Role : usual;

    /// <summary>What somebody hears who wants to play as them; none if they may.</summary>
    public Outcome? Refusal => State switch
    {
        "banned" => Outcome.Refused(403, "account-suspended"),
        "locked" => Outcome.Refused(403, "account-locked"),
        "deleted" => Outcome.Refused(451, "account-deleted"),
        _ => null,
    };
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
