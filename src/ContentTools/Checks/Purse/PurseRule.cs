namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// Plays the story with what the game gives, and nothing from the shop: every price can be paid out of what lies open by then,
/// buildings open in time, and new levels come neither too fast nor too slowly. No quest is a chore, see <see cref="Rhythm"/> and <see
/// cref="Foraging"/>, and what is new comes one by one, see <see cref="Novelty"/>.
/// </summary>
public sealed class PurseRule : IPlayedRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var play = Playthrough.Of(content);
        return [.. play.Mistakes, .. LevelPace.Faults(play), .. Rhythm.Faults(content, play.Lines), .. Foraging.Faults(content, play.Lines),
            .. Novelty.Faults(content, play)];
    }
}
