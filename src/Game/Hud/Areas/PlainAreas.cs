namespace BrindleCove.Game.Hud.Areas;

/// <summary>Holds the place of a button whose feature isn't there yet: nothing is seen, but rewards can land.</summary>
public abstract class PlainArea : HudAreaBaseComponent
{
    public override void RefreshView() { }
}

public sealed class GoldPassArea : PlainArea;
public sealed class EnergyLeaderboardArea : PlainArea;
public sealed class TradeRaceLeaderboardArea : PlainArea;
