namespace BrindleCove.Support;

/// <summary>Whoever wants to be asked before gems are spent must click to agree.</summary>
public static class GemQuestion
{
    private const string Window = "GemSpendConfirmationPopup";

    public static void AgreeToSpendGems(this TestGame game)
    {
        if (game.IsShown(Window)) game.TapIn(Window, "SpendButton");
    }
}
