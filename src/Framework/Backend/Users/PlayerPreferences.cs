using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Small values that belong to whoever plays, and not to the computer: several players may share one. Otherwise as
/// <see cref="Preferences"/>.
/// </summary>
public sealed class PlayerPreferences
{
    private const int OwnerLetters = 16;

    [Inject] private readonly UserManager _userManager = null!;

    private string? _owner;

    // It stays the same when somebody who began without the backend gets his account. Whoever knows the identity can log in with it,
    // and names of preferences get around. The game of a player ends with his name in hand, although another's already stands there.
    private string Owner => _owner ??= Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(_userManager.GetWispUniqueIdentifier())))[..OwnerLetters];

    public int GetInt(string key, int fallback = 0) => Preferences.GetInt(PlaceOf(key), fallback);
    public string GetText(string key, string fallback = "") => Preferences.GetText(PlaceOf(key), fallback);
    public bool Has(string key) => Preferences.Has(PlaceOf(key));
    public void Set(string key, int value) => Preferences.Set(PlaceOf(key), value);
    public void Set(string key, string value) => Preferences.Set(PlaceOf(key), value);
    public void Delete(string key) => Preferences.Delete(PlaceOf(key));

    /// <summary>All players of a computer once shared one place. What still lies there is of the one who played last.</summary>
    private string PlaceOf(string key)
    {
        var place = $"{key}@{Owner}";
        if (!Preferences.Has(key)) return place;
        if (!Preferences.Has(place))
        {
            if (Preferences.All()[key] is string text) Preferences.Set(place, text);
            else Preferences.Set(place, Preferences.GetInt(key));
        }
        Preferences.Delete(key);
        return place;
    }
}
