/*
 * Replaces the season data with a changed collection in which only the chosen season has any
 * length, or takes that replacement away. ApplyCheat first checks the times, then resets data and
 * activates the ticket as asked, stores the collection and restarts the game. Nothing is changed
 * if the check fails.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Live.Season;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>Seasons of one's own, from the next start on.</summary>
public sealed class CheatGoldPassEventData : BaseCheat
{
    private const string Override = "Override Data";
    private const string EventId = "Event Id";
    private const string Start = "Start In Minute";
    private const string Duration = "Duration As Minute";
    private const string Level = "Level Requirement";
    private const string ResetData = "Reset Event Data";
    private const string Ticket = "Activate Ticket";

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "season-token";

    public override void Prepare()
    {
        // The text also names a reset of the lesson, which nobody can choose here.
        this.SetCheatInfo(
            " - The cheat is overriding CMS data if 'Override Data' is green.\n - Set desired event requirement and time rules.\n - Reset tutorial is clearing"
            + " tutorial complete flag for event.\n - Reset Event Data is clearing all event related data from players data.\n");
        // Shows whether a replacement is stored already, so applying the entry untouched keeps one
        // in place.
        this.SetBoolArgument(Override, GoldPassManager.GetCheatGoldPassCollection() != null);
        this.SetDropdownArgument(EventId,
            [.. Shipped.GoldPassEventData.Select(season => season.Id.ToString(CultureInfo.InvariantCulture))]);
        this.SetIntArgument(Start, 0);
        this.SetIntArgument(Duration, 60);
        this.SetIntArgument(Level, 0);
        this.SetBoolArgument(ResetData, true);
        this.SetBoolArgument(Ticket, false);
    }

    /// <exception cref="ArgumentException">Nothing of the season would be left.</exception>
    public override void ApplyCheat()
    {
        // Only a start in the past shortens what is left: -30 and 60 leave 30 minutes, -60 and 60
        // leave 0 and are refused. A later start adds nothing, so 10 and 0 are refused, too.
        if (this.GetBoolArgument(Override) == true && Math.Min(0, MinutesToStart) + Minutes < 1)
            throw new ArgumentException($"\"{Start}\" and \"{Duration}\" must leave a part of the season to come");
        // The reset comes before the ticket, so that it can't take away the one activated on the
        // next line.
        if (this.GetBoolArgument(ResetData) == true) _goldPassManager.CheatResetData();
        if (this.GetBoolArgument(Ticket) == true) _goldPassManager.CheatActivateTicket();
        // Null ends the replacement.
        GoldPassManager.SetCheatGoldPassCollection(this.GetBoolArgument(Override) == true ? MakeCollection() : null);
        _quitHelper.RestartGame(nameof(CheatGoldPassEventData));
    }

    /// <summary>
    /// Both are long, so that the sums and the conversion to seconds don't overflow an int. An
    /// emptied start field counts as 1 minute, an emptied duration as 60.
    /// </summary>
    private long MinutesToStart => this.GetIntArgument(Start) ?? 1;
    private long Minutes => this.GetIntArgument(Duration) ?? 60;

    private GoldPassEventCollection Shipped => _goldPassManager.GetGoldPassEvenFromCollectionDataForCheat();

    private GoldPassEventCollection MakeCollection()
    {
        var seasons = Shipped;
        // Has to run before the chosen season gets its dates, or that one would be left without
        // length as well. If no season matches the id, all of them stay that way.
        foreach (var season in seasons.GoldPassEventData) season.EndDate = season.StartDate; // no other one runs meanwhile
        if (int.TryParse(this.GetDropdownArgument(EventId), CultureInfo.InvariantCulture, out var id)
            && seasons.GetEventById(id) is { } chosen)
        {
            chosen.LevelRequirement = this.GetIntArgument(Level) ?? 0;
            chosen.StartDate = Timestamp.GetServerTimeInSeconds() + (MinutesToStart * 60);
            chosen.EndDate = chosen.StartDate + (Minutes * 60);
        }

        return seasons;
    }
}
