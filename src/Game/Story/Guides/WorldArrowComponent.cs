using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides;

/// <summary>An arrow that hangs over something on the map.</summary>
public sealed class WorldArrowComponent : Component
{
    /// <summary>A picture of the goal stays on the screen, below the counters, even where the goal doesn't.</summary>
    private static readonly Vector2 GoalMargin = new(100, 20);
    private static readonly Vector2 GoalHeadroom = new(0, 310);

    /// <summary>The quests in the upper left corner would lie over a signpost.</summary>
    private static readonly Vector2 QuestCorner = new(520, 665);

    /// <summary>Nor does it hang below the settings, as if it were theirs. From the right, and from the middle of the bubble.</summary>
    private const float SettingsColumn = 330;

    /// <summary>Closer to a button it would seem to belong to that.</summary>
    private const float Berth = 44;

    /// <summary>The lower left corner of the bubble with the goal, seen from the place it points at.</summary>
    private static readonly Vector2 GoalCorner = new(ArrowTemplates.GoalBubble.X / -2, ArrowTemplates.GoalBubbleFoot);

    /// <summary>The radius of its corners.</summary>
    private const float RoundCorner = 24;

    /// <summary>The goal itself takes up as much.</summary>
    private const float GoalRoom = 150;

    /// <summary>Pictures that lie further apart are seen as two.</summary>
    private const float SameSpot = 40;

    /// <summary>What one sees of an arrow, over the place it points at.</summary>
    private static readonly Vector2 ArrowSize = new(60, ArrowTemplates.HeightOverPlace);
    private static readonly Vector2 ArrowCorner = new(ArrowSize.X / -2, 0);
    private static readonly Vector2 ArrowOverGoal = ArrowCorner + new Vector2(0, ArrowTemplates.ArrowOverGoal);

    private Action? _onClickCallback;
    private Vector3 _place;

    /// <summary>The picture of the goal can't hang where that is.</summary>
    private bool _isAtEdge;

    public Button Button { get; set; } = null!; // set by the template

    /// <summary>Shows what lies there under the fog; not every arrow does.</summary>
    public Image? Goal { get; set; }

    /// <summary>Hears the same taps as the arrow.</summary>
    public GoalButton? GoalButton { get; set; }

    /// <summary>What the picture shows, as it is now.</summary>
    public MapItemDefinition? Thing { get; set; }

    /// <summary>Of the bubble round the goal. It points there, wherever that is.</summary>
    public RectTransform? Tail { get; set; }

    /// <summary>Only for a goal that isn't in sight.</summary>
    public bool IsSignpost { get; set; }

    /// <summary>A signpost leaves as long as its goal is in sight.</summary>
    public bool IsGoalInSight { get; set; }

    /// <summary>It only takes the place of one that the player knows, wherever their mouse is.</summary>
    public void MarkKnown()
    {
        Button.Enabled = true;
        Button.MarkNoticed();
    }

    public void Init(Action? onClickCallback, Vector3 place) => (_onClickCallback, _place) = (onClickCallback, place);

    /// <param name="camera">Sees the place.</param>
    /// <param name="canvasSize">Of the layer on which it hangs.</param>
    /// <param name="room">An arrow leaves while it would point at a button, and the picture of a goal keeps off them.</param>
    /// <param name="lift">So high over the place something else hangs.</param>
    public void Follow(Camera camera, Vector2 canvasSize, HudRoom room, float lift)
    {
        var place = UIUtils.WorldToCanvasPointAnchoredCenter(_place, camera, canvasSize);
        if (Tail == null)
        {
            var tip =
                this.Rect().AnchoredPosition = BelowCounters.Hang(place + new Vector2(0, lift), canvasSize, ArrowTemplates.HeightOverPlace);
            Transform.LocalScale = room.IsFree(Box(tip + ArrowCorner, ArrowSize), canvasSize) ? Vector3.One : Vector3.Zero;
            return;
        }

        var (lowest, highest) = ((canvasSize / -2) + GoalMargin, (canvasSize / 2) - GoalMargin - GoalHeadroom);
        var seen = Vector2.Clamp(place, lowest, highest);
        _isAtEdge = seen != place;
        var corner = new Vector2(QuestCorner.X - (canvasSize.X / 2), (canvasSize.Y / 2) - QuestCorner.Y);
        if (IsSignpost && seen.Y > corner.Y) seen.X = MathF.Max(seen.X, corner.X);
        if ((IsSignpost || seen != place) && seen.Y > corner.Y) seen.X = MathF.Min(seen.X, (canvasSize.X / 2) - SettingsColumn);
        var berth = new Vector2(Berth);
        var wanted = Box(seen + GoalCorner - berth, ArrowTemplates.GoalBubble + (2 * berth));
        seen += room.FindWholeWayOff(wanted, canvasSize);
        if (IsSignpost)
        {
            seen.X += StepOffGoal(place, seen + GoalCorner);
            var bubble = Box(seen + GoalCorner, ArrowTemplates.GoalBubble);
            Button.Enabled = !IsGoalInSight && (Button.Enabled || !IsUnderMouse(bubble, canvasSize));
            Transform.LocalScale = Button.Enabled ? Vector3.One : Vector3.Zero; // when it comes back it is new again
        }
        else Button.Object.SetActive(seen == place && room.IsFree(Box(seen + ArrowOverGoal, ArrowSize), canvasSize));

        this.Rect().AnchoredPosition = seen;
        TurnTail(Tail, place - seen);
    }

    /// <summary>At the edge of the screen both may come to lie on one spot: one would see a single bubble with two tails.</summary>
    public bool LiesOn(WorldArrowComponent signpost) =>
        _isAtEdge && Vector2.Distance(this.Rect().AnchoredPosition, signpost.Rect().AnchoredPosition) < SameSpot;

    /// <summary>The next click is meant for what the mouse points at now. So a signpost waits until it has gone elsewhere.</summary>
    private static bool IsUnderMouse(Rect bubble, Vector2 canvasSize) =>
        Input.HasMouse && UIUtils.CanvasToScreen(bubble, canvasSize).Contains(Input.MousePosition);

    /// <summary>A goal that peeps out from behind a quest isn't covered by its own picture: that steps towards the middle.</summary>
    private static float StepOffGoal(Vector2 goal, Vector2 corner)
    {
        var (picture, room) = (Box(corner, ArrowTemplates.GoalBubble), GoalRoom / 2);
        if (!picture.Overlaps(new(goal.X - room, goal.Y - room, GoalRoom, GoalRoom))) return 0;
        return goal.X < 0 ? goal.X + room - picture.X : goal.X - room - picture.XMax;
    }

    private static Rect Box(Vector2 corner, Vector2 size) => new(corner.X, corner.Y, size.X, size.Y);

    private static void TurnTail(RectTransform tail, Vector2 goal)
    {
        var half = ArrowTemplates.GoalBubble / 2;
        var way = Vector2.Normalize(goal - new Vector2(0, ArrowTemplates.GoalBubbleFoot + half.Y));
        var toEdge = MathF.Min(half.X / MathF.Max(MathF.Abs(way.X), 0.001f), half.Y / MathF.Max(MathF.Abs(way.Y), 0.001f));
        var toCorner = (half - new Vector2(RoundCorner)).Length() + RoundCorner;
        tail.AnchoredPosition = (way * (MathF.Min(toEdge, toCorner) + ArrowTemplates.TailReach)) + new Vector2(0, half.Y);
        tail.LocalEulerAngles = new(0, 0, (MathF.Atan2(way.Y, way.X) * 180 / MathF.PI) + 90);
    }

    protected override void OnEnable()
    {
        Button.Clicked.Replace(OnButtonClick);
        GoalButton?.Clicked.Replace(OnButtonClick);
    }

    protected override void OnDisable()
    {
        Button.Clicked.RemoveAll();
        GoalButton?.Clicked.RemoveAll();
    }

    private void OnButtonClick() => _onClickCallback?.Invoke();
}
