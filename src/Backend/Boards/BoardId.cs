using System.Globalization;

namespace BrindleCove.Backend.Boards;

/// <summary>Every player has a board of their own in each contest.</summary>
internal readonly record struct BoardId(int Contest, long Player)
{
    private const string Kind = "lb";

    /// <summary>Finds them in other texts. Each names its player.</summary>
    public const string Pattern = Kind + @"-\d+-\d+";

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Kind}-{Contest}-{Player}");

    public static BoardId? Parse(string text) =>
        text.Split('-') is [Kind, var contest, var player]
            && int.TryParse(contest, NumberStyles.None, CultureInfo.InvariantCulture, out var id)
            && long.TryParse(player, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? new BoardId(id, number)
            : null;
}
