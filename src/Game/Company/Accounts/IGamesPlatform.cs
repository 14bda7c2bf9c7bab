namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// What a computer offers players to keep their games by. Another one takes the harbour book's place with a class of its own.
/// </summary>
public interface IGamesPlatform
{
    bool IsSupported { get; }

    /// <summary>Who is signed in; none: nobody.</summary>
    string? UserId { get; }

    /// <param name="isSilent">False: the player chooses as whom.</param>
    /// <param name="callback">Told whether somebody is signed in now.</param>
    void Authenticate(bool isSilent, Action<bool> callback);

    /// <summary>The last time, the player closed the question without an answer.</summary>
    bool IsClosedByPlayer => false;

    void SignOut();

    /// <summary>Calls back with what proves the user to the backend, or with none.</summary>
    void RequestAccessToken(Action<string?> callback);
}
