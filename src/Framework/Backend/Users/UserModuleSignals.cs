namespace BrindleCove.Framework.Backend.Users;

/// <summary>A login answered with another player than the one who is playing.</summary>
public sealed record AppUserIdConflictSignal(string? OldUserId, string? NewUserId);

/// <summary>This device is about to play as another player.</summary>
public sealed record PlayerChangedSignal;

/// <summary>The player has an account with another id now: they began offline, or the backend had lost them.</summary>
public sealed record RealUserCreatedSignal(string OldUserId, string NewUserId);

public sealed record BannedUserSignal;
public sealed record LockedUserSignal;
public sealed record UserOptOutSignal;
public sealed record UnknownErrorSignal;
public sealed record UnknownPermissionErrorSignal;
public sealed record OfflineErrorSignal;

/// <summary>The server settings have changed.</summary>
public sealed record SettingsUpdatedSignal;
