using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Tools.Bot.Hands.MergeTable;

/// <summary>The lesson that greets whoever comes to the merge table for the first time.</summary>
public static class MergeLesson
{
    private const float SecondsToDrag = 0.4f;
    private const int MostTries = 5;

    /// <summary>Does what the hand shows, if there is one. The table has to be open.</summary>
    public static async ValueTask PlayMergeLesson(this PlayerHands hands)
    {
        await hands.Until(() => MergeGameTutorialManager.Instance.IsReady, "the lesson has begun or not");
        if (!MergeGameTutorialManager.IsLessonOn) return;
        await hands.Frames(3);
        await CloseWindows(hands);
        await hands.Tap(nameof(MergeGeneratorArea.GeneratorButton));
        var (made, first) = (TutorialPointHelper.GetTutorialGeneratePoint(), TutorialPointHelper.GetTutorialFirstMergePoint());
        await hands.Until(() => Thing(made) is { IsFlying: false, SaveData: not null }, "something came out of the trunk");
        await Push(hands, made, first);
        await Push(hands, first, TutorialPointHelper.GetTutorialSecondMergePoint());
        await hands.Seconds(1);
        await CloseWindows(hands); // it may have reached a level
        await hands.Tap(CompleteOrderStep.Button);
        await hands.Until(() => !MergeGameTutorialManager.IsLessonOn, "the lesson is over");
    }

    /// <summary>On to the cell where its twin lies. It may have reached a level, and a window takes its finger away.</summary>
    private static async ValueTask Push(PlayerHands hands, Point from, Point to)
    {
        for (var tries = 0; tries < MostTries && Thing(from).SaveData != null; tries++)
        {
            await CloseWindows(hands);
            await hands.Frames(2);
            await hands.Touch(PixelOf(from));
            await hands.SlideTo(PixelOf(to), SecondsToDrag);
            await hands.LetGo();
            await hands.Frames(2);
        }
    }

    /// <summary>News of the week may lie over the table.</summary>
    private static ValueTask CloseWindows(PlayerHands hands) => hands.Until(() => IsInSight(hands), "all windows are closed");

    private static bool IsInSight(PlayerHands hands)
    {
        if (hands.Get<PopupManager>().CurrentPopup.Alive() is not { } popup) return true;
        if (!popup.IsClosing) popup.OnEscapePressed();
        return false;
    }

    private static TileElement Thing(Point cell) => TileMap.Instance[cell]!.Item;
    private static Vector2 PixelOf(Point cell) => TileMap.Instance.Camera.WorldToScreen(TileMap.Instance[cell]!.Transform.Position);
}
