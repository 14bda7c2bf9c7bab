namespace BrindleCove.Game.Shop.Bank;

/// <summary>Where the player is sent when money or energy is short.</summary>
public interface IBankPopupOpener
{
    /// <param name="source">Who sends them.</param>
    /// <param name="preSelectTab">The <see cref="Framework.Data.ScoreType"/> that they lack; it decides what they see first.</param>
    void Open(BankPopupShowSource source, int preSelectTab);

    /// <summary>
    /// For a click on money at the edge of the screen, which may have been meant for the island: who wants no gem offers reads what brings
    /// more, and no window opens.
    /// </summary>
    void Ask(BankPopupShowSource source, int scoreType);
}
