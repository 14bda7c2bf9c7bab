using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>What can be lost with a file on this device, although the game goes on.</summary>
public enum Loss
{
    /// <summary>The newest save: an older copy took its place.</summary>
    Save = 0,

    /// <summary>All that is kept apart from the save, such as how loud the game is.</summary>
    Preferences = 1,

    /// <summary>What neighbours and friends have done since the last copy of the backend's store.</summary>
    NewsOfNeighbours = 2,

    /// <summary>The whole store.</summary>
    Neighbours = 3,
}

/// <summary>Remembers what a player has lost until they have read of it.</summary>
public sealed class Losses
{
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    /// <summary>They are the whole computer's, so whoever plays next hears of it.</summary>
    public static void NotePreferences() => Preferences.Set(KeyOf(Loss.Preferences), 1);

    public void Note(Loss loss) => _playerPreferences.Set(KeyOf(loss), 1);
    public bool IsNoted(Loss loss) => _playerPreferences.Has(KeyOf(loss));

    public void Forget(Loss loss)
    {
        _playerPreferences.Delete(KeyOf(loss));
        Preferences.Flush();
    }

    private static string KeyOf(Loss loss) => "Loss." + loss;
}
