namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Buttons that take what somebody needs.</summary>
public static class NeedButtons
{
    /// <summary>Green if all of it is there, of wood if the rest can be bought, else grey.</summary>
    public static void ShowNeed(this Button button, bool isReady, bool canBuyRest) =>
        button.Face().Color = isReady ? ButtonColor.Green : canBuyRest ? ButtonColor.Wood : ButtonColor.Grey;
}
