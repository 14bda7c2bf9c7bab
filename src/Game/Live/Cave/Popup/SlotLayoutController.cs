using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>One echo: it washes something out of the dark, which lies there for a while, or it is only a sound.</summary>
public sealed class SlotLayoutController : Component
{
    private const float SecondsToSink = 0.25f;
    private const float SecondsToWashIn = 0.75f;

    /// <summary>So small is what lies at the far end.</summary>
    private const float FarAway = 0.08f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private SlotRewardInfo? _winnerRewardInfo;

    public Image Winner { get; set; } = null!; // set by the template

    /// <summary>None before anything was placed.</summary>
    public SlotRewardInfo? GetWinnerInfo() => _winnerRewardInfo;

    /// <param name="winnerRewardInfo">What it answers with.</param>
    /// <param name="place">Where that lies; none: nobody gets it, or another echo shows it.</param>
    public void SetWinnerInfo(SlotRewardInfo winnerRewardInfo, Vector2? place)
    {
        _winnerRewardInfo = winnerRewardInfo;
        Tween.Kill(Winner);
        Winner.Color = Color.White.WithAlpha(place == null ? 0 : 1);
        if (place is not { } there) return;
        _inventoryInfoProvider.SetIcon(Winner, winnerRewardInfo.Reward);
        (Winner.Rect().AnchoredPosition, Winner.Transform.LocalScale) = (there, Vector3.One);
    }

    /// <summary>There is nothing yet.</summary>
    public void Empty() => Winner.Color = Color.White.WithAlpha(0);

    /// <summary>The water takes it along.</summary>
    public void Sink()
    {
        if (Winner.Color.A == 0) return;
        Winner.Transform.ScaleTo(FarAway, SecondsToSink).Eased(Ease.InSine).On(Winner);
        Tween.Value(Winner.Color.A, 0f, SecondsToSink, share => Winner.Color = Color.White.WithAlpha(share)).On(Winner);
    }

    /// <summary>It comes from afar.</summary>
    /// <inheritdoc cref="SetWinnerInfo"/>
    public void RollForWinner(SlotRewardInfo winnerRewardInfo, Vector2? place)
    {
        SetWinnerInfo(winnerRewardInfo, place);
        if (place is not { } there) return;
        (Winner.Rect().AnchoredPosition, Winner.Transform.LocalScale) = (Vector2.Zero, new(FarAway));
        Winner.Rect().AnchorTo(there, SecondsToWashIn).Eased(Ease.OutSine).On(Winner);
        Winner.Transform.ScaleTo(1, SecondsToWashIn).Eased(Ease.OutSine).On(Winner);
        Tween.Value(0f, 1f, SecondsToWashIn / 2, share => Winner.Color = Color.White.WithAlpha(share)).On(Winner);
    }
}
