/*
 * Checks what mending a crossing does to the fog behind it, to the character who mends it, to the
 * ground and to the quests. Most tests begin with Mend, which jumps to the quest of the stairs,
 * pays for them and hands back the game while they are still rising. IsMillCovered then asks for
 * the fog over one cell beyond them. The bridge test uses the smaller QuestGame with a ruin of its
 * own instead.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Quests;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class CrossingTests
{
    private const int StairsToTheStream = 2002;
    /// <summary>
    /// The cell whose fog stands for all that lies behind the stairs.
    /// </summary>
    private static readonly Vector2I _mill = new(40, 54);

    [Fact]
    public void The_fog_behind_a_crossing_lifts_when_it_stands_not_when_it_is_paid_for()
    {
        using var game = Mend();
        var stairs = Stairs(game);
        // The fog is looked at every tenth of a second for as long as the stairs rise. After that
        // it has three seconds to lift.
        for (; RestorableItemBehaviour.IsRisingIn(stairs); game.Seconds(0.1f)) Assert.True(IsMillCovered(game));
        game.RunUntil(() => !IsMillCovered(game), maxSeconds: 3);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_leaves_before_a_crossing_stands_finds_the_fog_lifted()
    {
        using var game = Mend();
        // Makes sure that the game is left midway. Had the stairs been finished, the restart would
        // prove nothing.
        Assert.True(RestorableItemBehaviour.IsRisingIn(Stairs(game)));
        game.CloseFor(60);
        Assert.False(IsMillCovered(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_mends_a_crossing_stands_before_it_however_far_away_they_were()
    {
        using var game = Mend();
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        // He has to start far off, or standing near the stairs at the end would not show that he
        // was brought there.
        Assert.True(DistanceToStairs() > 20);
        game.RunUntil(() => arlen.AnimationController.Player.Current().Clip == "Hammer", maxSeconds: 10);
        Assert.False(arlen.MoveController.IsMoving());
        Assert.InRange(DistanceToStairs(), 0, 4);

        // Measured in cells, from his own to the position of the stairs' rectangle, and anew at
        // each call.
        float DistanceToStairs() => (arlen.GetModel().CellPosition - Stairs(game).Definition.Rect.Position).ToVector2().Length();
    }

    [Fact]
    public void A_bridge_that_is_mended_by_itself_can_be_crossed_and_is_mended_only_once()
    {
        using var game = new QuestGame();
        var mended = 0;
        game.Get<SignalBus>().Subscribe<RestorationFinishedSignal>(_ => mended++);
        Assert.False(game.IsWalkable(11, 13));
        // The second call finds the bridge already mended or being mended, and must not raise the
        // signal again.
        for (var i = 0; i < 2; i++) game.Restorations.AutoCompleteRestoration(game.Ruin.MapIndex, game.Ruin);
        game.RunUntil(() => game.IsWalkable(11, 13));
        Assert.Equal(1, mended);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_mends_the_mill_before_its_quest_begins_has_done_it_when_it_does()
    {
        using var game = Mend();
        const string Mill = "ProductionBuilding_Watermill_1_1";
        const int QuestOfMill = 13;
        game.RunUntil(() => !IsMillCovered(game), maxSeconds: 30);
        game.Reveal(Mill);
        game.Tap(Mill);
        // That the window opens shows that the mill can be reached and is still a ruin. It is
        // closed again unused, and the mill is mended without it.
        game.RunUntil(() => game.IsShown(nameof(RestorationPopup)));
        game.Press(Key.Escape);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController
            .GetAllMapItems().Single(item => item.Definition.Id == Mill).Definition);

        var story = game.Get<IStoryQuestManager>();
        // The mill is mended now, but its quest must not have begun, or the late start would not
        // be tried.
        Assert.False(story.IsActive(QuestOfMill));
        ((ISet<int>)story.GetFinishedQuestsIds()).Add(StairsToTheStream);
        // The quest of the stairs was put among the finished ones by hand, so the story has to be
        // told to look for quests that can begin now.
        story.CheckNewQuests();
        game.RunUntil(() => story.IsFinished(QuestOfMill), maxSeconds: 30);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The first check makes sure that there is fog to lift, the second that the stairs were really
    /// paid for. No time passes after that, so callers meet the stairs while they rise.
    /// </summary>
    private static TestGame Mend()
    {
        var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(StairsToTheStream);
        game.TapTitleAway();
        game.AnswerGreetings();
        Assert.True(IsMillCovered(game));
        Assert.True(game.Get<IRestorationManager>().FinishRestorationStage(Stairs(game).Definition, payRequirementsImmediately: true));
        return game;
    }

    /// <summary>
    /// Single throws if the map has no such stairs or more than one. After a restart they must be
    /// looked up again.
    /// </summary>
    private static MapItem Stairs(TestGame game) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemSubType == "StoneStairs");

    private static bool IsMillCovered(TestGame game) => game.Get<ICloudManager>().IsCovered(_mill);
}
