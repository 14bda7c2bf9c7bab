using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Common.Company;

/// <summary>The player has connected his game with an account for the first time.</summary>
public sealed record NewVendorConnectedSignal(VendorType VendorType);
