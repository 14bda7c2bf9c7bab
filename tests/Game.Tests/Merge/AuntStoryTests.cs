using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>The quests of the net loft, from the luggage on the path to the last page of the album.</summary>
public sealed class AuntStoryTests
{
    private const int MostVisits = 45;

    /// <summary>Until the table's energy is all there again.</summary>
    private const float SecondsBetweenVisits = 12_100;

    [Theory]
    [InlineData(2251, 2255, "Album1 Album2 Album3")]
    [InlineData(2256, 2256, "Album4")] // it also waits for another story
    public void Whoever_serves_the_aunts_customers_hears_her_story(int first, int last, string pages)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(first);
        var (story, album) = (game.Get<IStoryQuestManager>(), new HashSet<string>());
        var reader = new Beachcomber(game, _ =>
        {
            if (game.Get<PopupManager>().CurrentPopup is SkippableJigsawPuzzlePopup page) album.Add(page.Data.PuzzleInfo.Name);
        });
        reader.ListenToStory();
        var player = new PatientPlayer(game);
        for (var minutes = 0; minutes < 20 && !story.IsFinished(2251); minutes++) player.Play(60);
        Assert.Empty(player.HelpedWith);

        reader.ListenToStory();
        for (var visits = 0; visits < MostVisits && !story.IsFinished(last); visits++)
        {
            game.PlayMergeVisit();
            reader.ListenToStory();
            game.Minimize(SecondsBetweenVisits);
            reader.ListenToStory();
        }

        Assert.True(story.IsFinished(last));
        Assert.Equal(pages, string.Join(' ', album));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_asks_for_the_way_to_the_table_sees_the_loft()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2252);
        new Beachcomber(game).ListenToStory();
        var story = game.Get<IStoryQuestManager>();
        story.ShowHint(story.GetStoryQuestModel(2252)!.TaskModels[0]);
        game.Seconds(2);
        var loft = Scenes.First<NetLoftBehaviour>()!.MapItem;
        Assert.InRange((game.PlaceOnMap(loft.Definition.Id!) - (Screen.Size / 2)).Length(), 0, Screen.Size.Y / 3);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_kettle_steams_over_the_loft_when_one_comes_home_and_until_one_has_played()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2253);
        new Beachcomber(game).ListenToStory();
        Assert.True(Scenes.First<NetLoftBehaviour>()!.Steam.IsPlaying);
        game.PlayMergeVisit();
        Assert.False(Scenes.First<NetLoftBehaviour>()!.Steam.IsPlaying);
        game.Minimize(SecondsBetweenVisits);
        game.Seconds(1);
        Assert.True(Scenes.First<NetLoftBehaviour>()!.Steam.IsPlaying);
    }
}
