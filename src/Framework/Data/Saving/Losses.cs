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

/// <summary>Remembers what was lost until the player has read of it.</summary>
public static class Losses
{
    public static void Note(Loss loss) => Preferences.Set(KeyOf(loss), 1);
    public static bool IsNoted(Loss loss) => Preferences.Has(KeyOf(loss));

    public static void Forget(Loss loss)
    {
        Preferences.Delete(KeyOf(loss));
        Preferences.Flush();
    }

    private static string KeyOf(Loss loss) => "Loss." + loss;
}
