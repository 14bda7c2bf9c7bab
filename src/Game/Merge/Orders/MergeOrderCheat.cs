namespace BrindleCove.Game.Merge.Orders;

/// <summary>For the staff's tools: every order can be ended at once, until the process ends.</summary>
public static class MergeOrderCheat
{
    private static readonly PerGame<bool> IsEnabled = new();

    public static bool OrderCheatEnabled { get => IsEnabled.Value; set => IsEnabled.Value = value; }
}
