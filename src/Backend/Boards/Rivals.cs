using System.Globalization;

namespace BrindleCove.Backend.Boards;

/// <summary>
/// The neighbours who contend with a player. What they have done by a certain time follows from the event alone, so boards cost
/// nothing while nobody looks and stand still after the end.
/// </summary>
internal sealed class Rivals(Chance chance)
{
    public const int Count = 39;

    /// <summary>Neighbours from 1 to this contend; the others are busy elsewhere.</summary>
    private const int Contenders = 400;
    private const int NumbersBetween = 7;
    private const int SecondsPerStep = 600;

    /// <summary>The strongest first. Luck may still change their order.</summary>
    public IEnumerable<Rival> Of(LiveEvent contest, long now)
    {
        var first = chance.Draw(Text($"riv|{contest.Id}"), Contenders);
        var steps = (Math.Clamp(now, contest.Turn.Start, contest.Turn.End) - contest.Turn.Start) / SecondsPerStep;
        var allSteps = (contest.Turn.End - contest.Turn.Start) / SecondsPerStep;
        for (var place = 1; place <= Count; place++)
        {
            // Few do much and many do little; a tenth more or less keeps it from looking drawn with a ruler.
            var final = contest.Kind.TopScore * (Count + 1 - place) * (Count + 1 - place) / (Count * Count);
            final = final * (90 + chance.Draw(Text($"jit|{contest.Id}|{place}"), 21)) / 100;
            yield return new Rival(((first + (NumbersBetween * place)) % Contenders) + 1, final * steps / allSteps);
        }
    }

    private static string Text(FormattableString question) => question.ToString(CultureInfo.InvariantCulture);
}

/// <param name="Neighbour">Their number.</param>
internal readonly record struct Rival(int Neighbour, long Score);

/// <summary>How somebody looks on a board.</summary>
internal sealed record Face(string Name, int Avatar);
