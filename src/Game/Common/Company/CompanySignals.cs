using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Common.Company;

/// <summary>The player has another name.</summary>
public sealed record UserNameChangedSignal(string UserId);

/// <summary>Somebody looks different now: the player, or another of whom there are news.</summary>
public sealed record UserAvatarChangedSignal(string UserId);

/// <summary>An account that had no game yet leads to the player's now.</summary>
public sealed record NewVendorConnectedSignal(VendorType VendorType);

/// <summary>The player has helped somebody of their clan.</summary>
public sealed record ClanHelpedToClanmateSignal;
