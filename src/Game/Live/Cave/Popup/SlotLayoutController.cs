using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// A hollow out of which echoes come: small at first, then past the player, until one stays. The one that has gone by comes back as the
/// last.
/// </summary>
public sealed class SlotLayoutController : Component
{
    public const int REQUIRED_ITEM_COUNT_FOR_ROLL = 4;

    /// <summary>Counted from the lowest.</summary>
    private const int PayRow = 1;
    private const float BaseRollItemCount = 20;

    /// <summary>Whatever is one echo farther away is so much smaller.</summary>
    private const float Shrinking = 0.45f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private readonly SlotRewardInfo[] _infos = new SlotRewardInfo[REQUIRED_ITEM_COUNT_FOR_ROLL];
    private IReadOnlyList<SlotRewardInfo> _slotRewardPool = []; // this and the following: set when it begins to roll
    private SlotRewardInfo? _winnerRewardInfo;
    private int _itemCount;
    private int _removedCount;

    // Set by the template.
    public Image[] Faces { get; set; } = [];

    /// <summary>The one that has stayed.</summary>
    public Image Winner => Faces[PayRow];

    public SlotRewardInfo GetWinnerInfo() => _infos[PayRow];

    /// <param name="infos">The lowest first; others than four are drawn anew.</param>
    /// <param name="rewardPool">What else may come by.</param>
    public void Place(IReadOnlyList<SlotRewardInfo>? infos, IReadOnlyList<SlotRewardInfo> rewardPool)
    {
        _slotRewardPool = rewardPool;
        var isKnown = infos?.Count == REQUIRED_ITEM_COUNT_FOR_ROLL;
        for (var i = 0; i < Faces.Length; i++) Show(i, isKnown ? infos![i] : Any());
        Move(0);
    }

    /// <summary>Nothing before it was placed.</summary>
    public IReadOnlyList<SlotRewardInfo> GetCurrentInfos() => [.. _infos.OfType<SlotRewardInfo>()];

    /// <summary>Rolls on until the winner stands on the line.</summary>
    public Tweener RollForWinner(SlotRewardInfo winner, float duration, Ease ease)
    {
        (_winnerRewardInfo, _removedCount, _itemCount) = (winner, 0, (int)MathF.Ceiling(BaseRollItemCount * duration));
        return Tween.Value(0f, _itemCount, duration, Move).Eased(ease).On(this);
    }

    /// <param name="rows">So far it has rolled since it began.</param>
    private void Move(float rows)
    {
        while (rows - _removedCount > 0.5f) BringLowestUp();
        for (var i = 0; i < Faces.Length; i++) Place(Faces[i], i - PayRow - rows + _removedCount);
    }

    /// <param name="face">Of an echo.</param>
    /// <param name="away">In echoes; below 0 it has come too near to be seen.</param>
    private static void Place(Image face, float away)
    {
        face.RectTransform.LocalScale = new(MathF.Pow(Shrinking, away));
        face.Color = Color.White.WithAlpha(Math.Clamp(1 - MathF.Abs(away), 0, 1));
    }

    private void BringLowestUp()
    {
        _removedCount++;
        var top = Faces.Length - 1;
        var lowest = Faces[0];
        for (var i = 0; i < top; i++) (Faces[i], _infos[i]) = (Faces[i + 1], _infos[i + 1]);
        Faces[top] = lowest;
        var rowsToLine = top - PayRow;
        Show(top, _removedCount == _itemCount - rowsToLine && _winnerRewardInfo != null ? _winnerRewardInfo : Any());
    }

    private void Show(int face, SlotRewardInfo info)
    {
        _infos[face] = info;
        _inventoryInfoProvider.SetIcon(Faces[face], info.Reward);
    }

    private SlotRewardInfo Any() => _slotRewardPool[Chance.Looks.Next(0, _slotRewardPool.Count)];
}
