using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>The first quarter of an hour of a new player: the story of the first island, and how they come to the cove.</summary>
public sealed class FirstQuarterStop : ITourStop
{
    private readonly HashSet<(int Quest, Beachcomber.Moment Moment)> _seen = [];

    public int Order => 110;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => options.Picture = Album.Size);
        var quest = 0;
        var player = new Beachcomber(game, moment =>
        {
            if (!_seen.Add((quest, moment))) return;
            game.Seconds(SecondsUntilBest(moment));
            album.Add(game, $"quest-{quest}-{moment.ToString().ToLowerInvariant()}");
        });
        foreach (var next in Beachcomber.Quests) player.Play(quest = next);
        album.Add(game, "cove");
    }

    /// <summary>Texts have to be written, windows to open, and people to get to their work.</summary>
    private static float SecondsUntilBest(Beachcomber.Moment moment) => moment switch
    {
        Beachcomber.Moment.Speech => 2.5f,
        Beachcomber.Moment.Working => 1.2f,
        _ => 0.8f,
    };
}
