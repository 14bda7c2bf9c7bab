/*
 * Shows rewards in a balloon that points at a place on the screen, and closes it again. ChooseSide
 * and ChooseTail work out the side and the tail pivot that Show expects. Show fills two rows with
 * spawned items, lays them out, and only then places the tail and scales the balloon up; Hide
 * scales it down and gives the items back at the end. Both tweens belong to the balloon, so each
 * method can finish what the other left running. InfoBalloonBuilders makes the scene objects and
 * holds the sizes from which ChooseSide estimates a width.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards.Balloon;

/// <summary>The balloon itself: coins, gems and energy in the upper row, everything else below.</summary>
public sealed class InfoBalloon : Component
{
    private const float ScaleSeconds = 0.25f;
    private const float ClosedScale = 0.4f;

    /// <summary>Around its rows, and between it and the rim of the screen.</summary>
    private const float Margins = 96;

    /// <summary>Between the cell and the paper.</summary>
    private const float RoomForTail = 24;

    /// <summary>
    /// What Clear gives back to the template: an item spawned without being entered here would stay
    /// in its row.
    /// </summary>
    private readonly HashSet<InfoBalloonRewardItem> _rewardItems = [];

    public Column MainLayoutGroup { get; set; } = null!; // these are set by the scene
    public RectTransform FeaturedRewardsArea { get; set; } = null!;
    public RectTransform RewardsArea { get; set; } = null!;
    public SceneObject Line { get; set; } = null!;
    public Image Tail { get; set; } = null!;

    /// <summary>
    /// Taken from the parent, because the balloon's own scale changes during its tweens. It turns
    /// layout units into the screen units of the cell.
    /// </summary>
    private float Scale => Transform.Parent?.WorldMatrix.M11 ?? 1;

    /// <summary>Beside the cell if there is room, else above or below it.</summary>
    public BalloonSide ChooseSide(Rect cell, IReadOnlyList<ExchangeData> rewards)
    {
        var featured = rewards.Count(IsFeatured);
        var line = featured > 0 && featured < rewards.Count ? InfoBalloonBuilders.LineWidth : 0;
        // Estimated from the counts, as nothing is laid out yet. Three featured rewards and one
        // other at scale 1: the longer row takes 3 * 119.8 = 359.4, more than the line's 240, and
        // the margins make it 455.4. A cell ending at 600 then gets its balloon on the right if
        // the screen is wider than 1055.4.
        var width = (Math.Max(Math.Max(featured, rewards.Count - featured) * InfoBalloonBuilders.Step, line) + Margins) * Scale;
        if (cell.XMax + width < Screen.Size.X) return BalloonSide.Right;
        if (cell.X - width > 0) return BalloonSide.Left;
        // Y grows upwards, so a cell in the upper half gets the balloon below it.
        return cell.Center.Y > Screen.Size.Y / 2f ? BalloonSide.Down : BalloonSide.Up;
    }

    /// <summary>Near the rim of the screen the balloon hangs over to the other side.</summary>
    public static float ChooseTail(Vector2 place, BalloonSide side)
    {
        // The tail slides along the edge facing the cell, so only the position along that edge
        // counts. Above a cell at x 100 on a screen 1000 wide the share is 0.1, which gives 0.2:
        // most of the balloon then reaches to the right.
        var share = side is BalloonSide.Up or BalloonSide.Down ? place.X / Screen.Size.X : place.Y / Screen.Size.Y;
        return share < 0.2f ? 0.2f : share > 0.8f ? 0.8f : 0.5f;
    }

    public void Show(IReadOnlyList<ExchangeData> rewards, Vector3 position, BalloonSide direction, float tailPivot, Action beforeShow)
    {
        // A Hide still under way is finished first, so that its clean-up and callback come before
        // beforeShow and can't undo what that prepares.
        Tween.Kill(this, complete: true);
        beforeShow();
        Clear();
        Fill(rewards);
        Transform.Position = position;
        Object.SetActive(true);
        // PlaceTail reads the size of the paper, which is still that of the former content until
        // the layout is rebuilt.
        Layout.RebuildNow(this.Rect());
        PlaceTail(direction, tailPivot);
        Transform.LocalScale = new(ClosedScale);
        // Unscaled, so it runs even while game time stands still; On(this) is what lets Tween.Kill
        // find it.
        this.Rect().ScaleTo(1, ScaleSeconds).Eased(Ease.OutBack).Unscaled().On(this);
    }

    public void Hide(Action callback)
    {
        Tween.Kill(this, complete: true);
        // The items stay until the balloon has shrunk, and the callback runs once it is empty and
        // inactive.
        this.Rect().ScaleTo(ClosedScale, ScaleSeconds).Eased(Ease.InBack).Unscaled().On(this).OnComplete(() =>
        {
            Clear();
            Object.SetActive(false);
            callback();
        });
    }

    /// <summary>It belongs in the upper row.</summary>
    private static bool IsFeatured(ExchangeData reward) =>
        reward is { Type: ExchangeType.Score, SubType: ScoreType.Coin or ScoreType.Gem or ScoreType.Energy };

    private void Fill(IReadOnlyList<ExchangeData> rewards)
    {
        foreach (var reward in rewards)
        {
            var item = InfoBalloonBuilders.Item.Spawn(IsFeatured(reward) ? FeaturedRewardsArea : RewardsArea);
            item.Transform.LocalScale = Vector3.One;
            item.Initialize(reward);
            _rewardItems.Add(item);
        }

        // Counts what stands in the rows, so Clear must have taken out the earlier items before.
        var (hasFeatured, hasOthers) = (FeaturedRewardsArea.Children.Count > 0, RewardsArea.Children.Count > 0);
        FeaturedRewardsArea.Object.SetActive(hasFeatured);
        RewardsArea.Object.SetActive(hasOthers);
        Line.SetActive(hasFeatured && hasOthers);
    }

    /// <summary>The tail stays where the balloon points, and the balloon grows away from it.</summary>
    private void PlaceTail(BalloonSide direction, float pivot)
    {
        var (side, point, outwards) = direction switch
        {
            BalloonSide.Left => (Align.MiddleRight, new Vector2(1, pivot), new Vector2(1, 0)),
            BalloonSide.Up => (Align.LowerCenter, new Vector2(pivot, 0), new Vector2(0, -1)),
            BalloonSide.Right => (Align.MiddleLeft, new Vector2(0, pivot), new Vector2(-1, 0)),
            _ => (Align.UpperCenter, new Vector2(pivot, 1), new Vector2(0, 1)),
        };
        var size = this.Rect().Rect.Size;
        // The pivot lies outside the paper, where the tail ends. To the right of a cell, with a
        // size of 300 by 200 and pivot 0.5, it is (-24/300, 0.5) = (-0.08, 0.5): the paper begins
        // 24 beyond the given position and scales from there.
        this.Rect().Pivot = point + (outwards * RoomForTail / size);
        // Measured from the middle of the edge: pivot 0.2 on a width of 300 gives -90.
        Tail.HangOn(side, (pivot - 0.5f) * (outwards.X == 0 ? size.X : size.Y));
    }

    private void Clear()
    {
        foreach (var item in _rewardItems) InfoBalloonBuilders.Item.Despawn(item);
        _rewardItems.Clear();
    }
}

/// <summary>One thing in a balloon.</summary>
public sealed class InfoBalloonRewardItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public Image RewardIcon { get; set; } = null!; // both are set by the template
    public Label RewardAmount { get; set; } = null!;

    public void Initialize(ExchangeData reward)
    {
        _inventoryInfoProvider.SetIcon(RewardIcon, reward);
        RewardAmount.Text = _tweenManager.GetTweenAmountText(reward);
    }
}

public static class InfoBalloonBuilders
{
    private const float ItemSize = 86;
    private const float ItemWidth = ItemSize * 1.3f;
    private const float Spacing = 8;

    /// <summary>From one thing in a row to the next.</summary>
    internal const float Step = ItemWidth + Spacing;

    /// <summary>Between two rows.</summary>
    internal const float LineWidth = 240;

    /// <summary>In front of all windows.</summary>
    private const int Order = 4000;

    public static Template<InfoBalloonRewardItem> Item { get; } = new("InfoBalloonReward", b =>
    {
        var item = b.New<InfoBalloonRewardItem>("InfoBalloonReward").Sized(ItemWidth, ItemSize);
        var amount = b.CountedGift(item, ItemSize);
        amount.Root.At(Align.MiddleCenter);
        (item.RewardIcon, item.RewardAmount) = (amount.Icon, amount.Text);
        return item;
    });

    public static void AddInfoBalloon(this SceneBuilder b)
    {
        var canvas = b.New<Canvas>("InfoBalloon");
        canvas.Order = Order;
        // Touches go through the balloon to whatever lies beneath.
        canvas.Object.Add<CanvasGroup>().BlocksTouches = false;
        var manager = canvas.Object.Add<InfoBalloonManager>();
        var paper = b.Slice(canvas, "bubble", 200, 150);
        var balloon = manager.InfoBalloon = paper.Object.Add<InfoBalloon>();
        var column = balloon.MainLayoutGroup = paper.Object.Add<Column>();
        (column.Padding, column.Spacing, column.ChildAlignment) = (new Insets(26, 28, 26, 34), 8, Align.MiddleCenter);
        var fitter = paper.Object.Add<ContentFitter>();
        (fitter.Horizontal, fitter.Vertical) = (true, true);
        balloon.FeaturedRewardsArea = b.Row(paper, Spacing).Rect();
        balloon.Line = b.Divider(paper, LineWidth).Object;
        balloon.RewardsArea = b.Row(paper, Spacing).Rect();
        balloon.Tail = b.Tail(paper, Align.LowerCenter, 0);
        balloon.Object.SetActive(false);
        b.Container.BindSelf<InfoBalloonManager>().AsInstance(manager);
        // Show activates the balloon but not this canvas, so that has to be switched on
        // separately, for instance in beforeShow.
        canvas.Object.SetActive(false);
    }
}
