namespace BrindleCove.Game.Map.Navigation.Groups;

public static class NavGroupCalculationConstants
{
    /// <summary>The server's setting: how large a share of a frame a calculation may take.</summary>
    public const string YIELD_INTERVAL_MULTIPLIER_KEY = "NavGroup_Calculation_YieldInterval_Multiplier";
}
