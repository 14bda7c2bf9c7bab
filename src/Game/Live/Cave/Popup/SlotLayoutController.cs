using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>A hollow that answers: out of its dark something swells, settles, and stays until the next call.</summary>
public sealed class SlotLayoutController : Component
{
    private const float SecondsToFade = 0.25f;
    private const float SecondsToSwell = 0.42f;

    /// <summary>So small is what lies at the far end.</summary>
    private const float FarAway = 0.08f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private SlotRewardInfo? _info;

    public CaveHollow Hollow { get; set; } = null!; // both are set by the template
    public Image Winner { get; set; } = null!;

    /// <summary>None before anything was placed.</summary>
    public SlotRewardInfo? GetWinnerInfo() => _info;

    public void Place(SlotRewardInfo info)
    {
        _info = info;
        _inventoryInfoProvider.SetIcon(Winner, info.Reward);
    }

    /// <summary>The last echo sinks back, and it grows dark.</summary>
    public void Darken()
    {
        Winner.Transform.ScaleTo(FarAway, SecondsToFade).Eased(Ease.InSine);
        Tween.Value(1f, 0f, SecondsToFade, share => Winner.Color = Color.White.WithAlpha(share)).On(this);
        Tween.Value(Hollow.Darkness, 1f, SecondsToFade, darkness => Hollow.Darkness = darkness).On(this);
    }

    public void Answer(SlotRewardInfo info)
    {
        Place(info);
        Winner.Transform.LocalScale = new(FarAway);
        Winner.Transform.ScaleTo(1, SecondsToSwell).Eased(Ease.OutBack);
        Tween.Value(0f, 1f, SecondsToSwell, Light).On(this);
    }

    private void Light(float share)
    {
        Winner.Color = Color.White.WithAlpha(Math.Min(1, share * 2));
        (Hollow.Darkness, Hollow.Wave) = (1 - share, share);
    }
}
