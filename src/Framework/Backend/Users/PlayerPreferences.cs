namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Small values that belong to whoever plays, and not to the computer: several players may share one. Otherwise as
/// <see cref="Preferences"/>.
/// </summary>
public sealed class PlayerPreferences
{
    [Inject] private readonly IUserManager _userManager = null!;

    private string? _owner;

    // Not the player's id, which changes when somebody who began without the backend gets their account. Nor the identity itself, with
    // which anybody could log in: names of preferences get around. Read once: while a player's game ends, another's already stands there.
    private string Owner => _owner ??= KnownPlayers.MarkOf(_userManager.GetWispUniqueIdentifier());

    /// <summary>A player goes on here with another identity.</summary>
    /// <param name="from">The mark of the former one.</param>
    /// <param name="to">That of the new one.</param>
    public static void HandOver(string from, string to)
    {
        foreach (var (key, value) in Preferences.All().Where(entry => entry.Key.EndsWith('@' + from, StringComparison.Ordinal)).ToList())
        {
            Copy(value, key[..^from.Length] + to);
            Preferences.Delete(key);
        }
    }

    public int GetInt(string key, int fallback = 0) => Preferences.GetInt(PlaceOf(key), fallback);
    public long GetLong(string key, long fallback = 0) => Preferences.GetLong(PlaceOf(key), fallback);
    public string GetText(string key, string fallback = "") => Preferences.GetText(PlaceOf(key), fallback);
    public bool Has(string key) => Preferences.Has(PlaceOf(key));
    public void Set(string key, int value) => Preferences.Set(PlaceOf(key), value);
    public void Set(string key, long value) => Preferences.Set(PlaceOf(key), value);
    public void Set(string key, string value) => Preferences.Set(PlaceOf(key), value);
    public void Delete(string key) => Preferences.Delete(PlaceOf(key));

    /// <summary>Several words, none of which has a blank in it.</summary>
    public string[] GetWords(string key) => GetText(key).Split(' ', StringSplitOptions.RemoveEmptyEntries);
    public void SetWords(string key, IEnumerable<string> words) => Set(key, string.Join(' ', words));

    /// <summary>
    /// All players of a computer once shared one place. What still lies there is of the one who played last. And
    /// <see cref="Data.Saving.Losses.NotePreferences"/> leaves word there for whoever plays next.
    /// </summary>
    private string PlaceOf(string key)
    {
        var place = $"{key}@{Owner}";
        if (!Preferences.Has(key)) return place;
        if (!Preferences.Has(place)) Copy(Preferences.All()[key], place);
        Preferences.Delete(key);
        return place;
    }

    private static void Copy(object value, string place)
    {
        if (value is string text) Preferences.Set(place, text);
        else if (value is int number) Preferences.Set(place, number);
    }
}
