namespace BrindleCove.Game.Common.Company;

/// <summary>The player has helped somebody of his clan.</summary>
public sealed record ClanHelpedToClanmateSignal;
