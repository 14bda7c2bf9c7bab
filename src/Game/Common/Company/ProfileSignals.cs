namespace BrindleCove.Game.Common.Company;

/// <summary>The player has another name.</summary>
public sealed record UserNameChangedSignal(string UserId);

/// <summary>Somebody looks different now: the player, or another of whom there are news.</summary>
public sealed record UserAvatarChangedSignal(string UserId);
