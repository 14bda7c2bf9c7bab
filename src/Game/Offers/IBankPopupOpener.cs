namespace BrindleCove.Game.Offers;

/// <summary>Where the player is sent when money is short.</summary>
public interface IBankPopupOpener
{
    /// <param name="scoreType">What is short.</param>
    /// <param name="isNotEnough">The player tried to pay; otherwise he only asked.</param>
    void Open(int scoreType, bool isNotEnough = true);
}
