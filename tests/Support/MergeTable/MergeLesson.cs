using BrindleCove.Framework.Ui.Popups;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Support.MergeTable;

/// <summary>The lesson that greets whoever comes to the merge table for the first time in a week.</summary>
public static class MergeLesson
{
    /// <summary>Does what the hand shows, if there is one. The table has to be open.</summary>
    public static void PlayMergeLesson(this TestGame game)
    {
        game.RunUntil(() => MergeGameTutorialManager.Instance.IsReady, what: "the lesson has begun or not");
        if (!MergeGameTutorialManager.IsLessonOn) return;
        game.Frames(3);
        CloseWindows(game);
        game.Tap("GeneratorButton");
        game.RunUntil(() => Thing(3) is { IsFlying: false, SaveData: not null }, what: "something came out of the trunk");
        for (var x = 3; x < 5; x++)
        {
            game.Frames(2);
            game.Drag(PixelOf(x), PixelOf(x + 1));
            game.Frames(2);
        }

        game.Seconds(1);
        game.Tap("MergeOrderCompleteButton");
        game.RunUntil(() => !MergeGameTutorialManager.IsLessonOn, what: "the lesson is over");
    }

    /// <summary>News of the week may lie over the table.</summary>
    private static void CloseWindows(TestGame game) => game.RunUntil(() =>
    {
        if (game.Get<PopupManager>().CurrentPopup.Alive() is not { } popup) return true;
        if (!popup.IsClosing) popup.OnEscapePressed();
        return false;
    }, what: "all windows are closed");

    private static TileElement Thing(int x) => TileMap.Instance[new(x, 2)]!.Item;
    private static Vector2 PixelOf(int x) => TileMap.Instance.Camera.WorldToScreen(TileMap.Instance[new(x, 2)]!.Transform.Position);
}
