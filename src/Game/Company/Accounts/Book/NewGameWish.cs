namespace BrindleCove.Game.Company.Accounts.Book;

/// <summary>
/// Somebody wants to begin anew, and the game that is played here has no page yet. So it gets one first, where it waits for them, and
/// then the new game begins on the next.
/// </summary>
public sealed class NewGameWish
{
    public bool IsMade { get; set; }
}
