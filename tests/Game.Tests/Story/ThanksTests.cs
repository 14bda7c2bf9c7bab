/*
 * Grants two side wishes on "GardensOfGold" while the camera is far from the people, then brings
 * it back and counts the thanks. Grant reports progress straight to the side quest manager, so
 * nobody has to play for it. CountHeard counts the keys of Thanks that HeardRemarks no longer
 * calls fresh: 0 while away, 1 after the return.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Tests.Story;

/// <summary>What people say when a wish has come true.</summary>
public sealed class ThanksTests
{
    private static readonly string[] Thanks = ["MarenTicked", "ToboCurtsy", "ArlenGateThanks"];

    /// <summary>They work at the other end of the island, and two wishes come true there.</summary>
    [Fact]
    public void Thanks_wait_until_the_player_sees_somebody_and_come_once()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold").KeepStill();
        game.TapTitleAway();
        game.Seconds(3);
        var view = game.Get<CameraController>().CameraPositionController;
        var people = game.Get<ICharacterManager>().GetAllCharacters()[0].GetModel().CellPosition;
        // Thirty cells off on both axes, and two frames for the view to follow before the wishes
        // come true.
        view.SetPosition(people + new Vector2I(30, 30));
        game.Frames(2);
        Grant(game, TaskType.ClearMapItem, ("MapItemType", "Bush"), ("MapItemSubType", "Topiary"));
        Grant(game, TaskType.CollectResourceItem, ("ResourceItemType", "1320"));
        game.Seconds(4);
        Assert.Equal(0, CountHeard());

        view.SetPosition(people);
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() is { Object.ActiveSelf: true }, maxSeconds: 3);
        // Long enough for a second thanks to follow the first bubble; a count of 1 then means that
        // none did.
        game.Seconds(20);
        Assert.Equal(1, CountHeard());
        Assert.Empty(game.Errors);

        int CountHeard() => Thanks.Count(name => !game.Get<HeardRemarks>().IsFresh(name));
    }

    /// <summary>
    /// The handler is found by the name of the task type, and the parameters say which thing or
    /// resource the progress is about.
    /// </summary>
    private static void Grant(TestGame game, TaskType type, params (string, object)[] parameters)
    {
        var wishes = game.Get<IMapSideQuestManager>();
        wishes.NotifyProgress(
            type, wishes.GetTaskHandler(type.ToString()), KeyValueParameters.Of(parameters), 12, QuestNotifyStrategy.Adding);
    }
}
