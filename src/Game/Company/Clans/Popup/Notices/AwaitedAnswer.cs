using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>
/// An answer of the clan service for which the player waits. Once they have been told that there is none, a late one ends no other
/// wait and shows no error. What else it brings still counts.
/// </summary>
public sealed class AwaitedAnswer(ClanWait wait, ClanErrorHandler errors)
{
    public bool IsGivenUp { get; set; }

    /// <summary>It has come.</summary>
    public void End()
    {
        if (!IsGivenUp) wait.End();
    }

    /// <summary>It says what went wrong, and so does the game.</summary>
    public void Fail(ApiException error)
    {
        if (IsGivenUp) return;
        wait.End();
        errors.Handle(error);
    }
}
