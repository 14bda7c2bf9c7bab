namespace BrindleCove.Framework.Ui.Badges;

/// <param name="State">True when the badge was set, false when it went.</param>
public sealed record BadgeSignal(string Name, bool State);
