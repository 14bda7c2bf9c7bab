using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>What the player has heard, the oldest first. It outlasts the end of the game: a joke is no newer after a restart.</summary>
public sealed class HeardRemarks
{
    /// <summary>A long evening: so long nobody wants to hear the same again.</summary>
    private const long RestSeconds = 8 * 3600;

    /// <summary>Stands behind the name of each.</summary>
    internal const char Separator = ':';

    private const string Key = "HeardRemarks";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private List<(string Name, long At)>? _heard;

    private List<(string Name, long At)> Heard => _heard ??= [.. _playerPreferences.GetWords(Key).Select(Read)];

    /// <summary>The lower, the longer ago; lowest if the player doesn't know it.</summary>
    public int TurnOf(string remark) => Heard.FindIndex(heard => heard.Name == remark);

    /// <summary>They haven't heard it this evening. A clock that was set far back doesn't silence anybody for days.</summary>
    public bool IsFresh(string remark) =>
        TurnOf(remark) is var turn && (turn < 0 || Math.Abs(Timestamp.GetServerTimeInSeconds() - Heard[turn].At) > RestSeconds);

    public void Note(string remark)
    {
        Heard.RemoveAll(heard => heard.Name == remark);
        Heard.Add((remark, Timestamp.GetServerTimeInSeconds()));
        _playerPreferences.SetWords(Key, Heard.Select(heard => FormattableString.Invariant($"{heard.Name}{Separator}{heard.At}")));
    }

    private static (string Name, long At) Read(string word)
    {
        var parts = word.Split(Separator);
        return (parts[0], long.TryParse(parts[^1], CultureInfo.InvariantCulture, out var at) ? at : 0);
    }
}
