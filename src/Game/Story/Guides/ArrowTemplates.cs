namespace BrindleCove.Game.Story.Guides;

/// <summary>The arrows that call for a tap. Their tip lies where they point.</summary>
public static class ArrowTemplates
{
    /// <summary>
    /// From the place it points at to the lower edge of the bubble with the goal, and from any edge to the middle of its tail.
    /// </summary>
    internal const float GoalBubbleFoot = 32;
    internal const float TailReach = 8;

    /// <summary>From the place to the foot of the arrow that hangs over the bubble.</summary>
    internal const float ArrowOverGoal = 216;

    /// <summary>With the way it bobs.</summary>
    internal const float HeightOverPlace = Height + 20;

    private const float Height = 104;

    /// <summary>Nobody waits for the picture of a goal: the mouse is on its way to something else, and has half the screen to go.</summary>
    private const float SecondsToNoticeGoal = 1;

    internal static readonly Vector2 GoalBubble = new(176, 164);

    public static Template<WorldArrowComponent> WorldArrowPrefab { get; } = new("WorldArrow", NewWorldArrow);

    /// <summary>Stands over the fog with a picture of the goal.</summary>
    public static Template<WorldArrowComponent> WorldPointerPrefab { get; } = new("GoalPointer", NewGoalPointer);

    /// <summary>Shows the way to a goal as long as that isn't in sight. A click brings the view there.</summary>
    public static Template<WorldArrowComponent> Signpost { get; } = new("Signpost", b =>
    {
        var arrow = NewGoalPointer(b);
        arrow.Button.Object.SetActive(false);
        arrow.Button = arrow.GoalButton!;
        arrow.Button.Enabled = false; // until it knows where it hangs
        arrow.IsSignpost = true;
        return arrow;
    });

    public static Template<UIArrowComponent> UIArrowPrefab { get; } = new("ScreenArrow", b =>
    {
        var (root, button) = NewArrow(b);
        var arrow = root.Object.Add<UIArrowComponent>();
        arrow.Button = button;
        return arrow;
    });

    private static WorldArrowComponent NewWorldArrow(Builder b)
    {
        var (root, button) = NewArrow(b);
        var arrow = root.Object.Add<WorldArrowComponent>();
        arrow.Button = button;
        return arrow;
    }

    private static WorldArrowComponent NewGoalPointer(Builder b)
    {
        var arrow = NewWorldArrow(b);
        arrow.Button.At(Align.LowerCenter, 0, ArrowOverGoal);
        var bubble = b.Slice(arrow, "bubble", GoalBubble.X, GoalBubble.Y).At(Align.LowerCenter, 0, GoalBubbleFoot);
        arrow.GoalButton = bubble.Object.Add<GoalButton>();
        arrow.GoalButton.Bubble = bubble;
        arrow.GoalButton.AddTapSound();
        arrow.Object.Add<CanvasGroup>().SecondsToNotice = SecondsToNoticeGoal;
        arrow.Tail = b.Picture(bubble, Pictures.Ui("bubble-tail"), 38).CenteredAt(Align.LowerCenter, 0, -TailReach).Rect();
        arrow.Goal = b.Picture(bubble, null, 142).CenteredAt(Align.MiddleCenter, 0, 3);
        return arrow;
    }

    private static (RectTransform Root, Button Button) NewArrow(Builder b)
    {
        var root = b.New<Canvas>("Arrow").Sized(0, 0).RectTransform; // what hangs on the map moves whenever the view does
        var button = b.PictureButton<Button>(root, Pictures.Ui("guide-arrow"), Height).Named("ArrowButton").At(Align.LowerCenter, 0, 6);
        button.Object.Add<Bobbing>();
        return (root, button);
    }
}
