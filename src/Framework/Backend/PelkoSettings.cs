using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Backend;

/// <summary>How the game meets its backend.</summary>
public sealed record PelkoSettings
{
    /// <summary>
    /// Who plays is only known under the value with which they began. So it stays as it is, also in the game on sale: with another one
    /// everybody would be somebody new.
    /// </summary>
    public DevelopmentPlatform Platform { get; init; } = DevelopmentPlatform.Development;

    /// <summary>The game may go on without the backend.</summary>
    public bool EnableOfflineMode { get; init; } = true;

    /// <summary>It may even start without.</summary>
    public bool EnableOfflineStart { get; init; } = true;
}
