using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>A hollow that answers: out of its dark something swells and settles, or only a sound. Later it grows dark again.</summary>
public sealed class SlotLayoutController : Component
{
    private const float SecondsToFade = 0.25f;
    private const float SecondsToSwell = 0.42f;
    private const float SecondsToBlink = 0.12f;

    /// <summary>So small is what lies at the far end.</summary>
    private const float FarAway = 0.08f;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private SlotRewardInfo? _info;
    private bool _isGift;

    public CaveHollow Hollow { get; set; } = null!; // both are set by the template
    public Image Winner { get; set; } = null!;

    /// <summary>None before anything was placed.</summary>
    public SlotRewardInfo? GetWinnerInfo() => _info;

    /// <param name="info">What it answers with.</param>
    /// <param name="isGift">Somebody gets it; else nobody shall see what they don't get.</param>
    public void Place(SlotRewardInfo info, bool isGift)
    {
        (_info, _isGift) = (info, isGift);
        _inventoryInfoProvider.SetIcon(Winner, info.Reward);
        Light(1);
    }

    /// <summary>The last echo sinks back, and it grows dark.</summary>
    public void Darken()
    {
        Tween.Kill(Hollow); // somebody may just be blinking
        Hollow.Eyes = 0;
        if (Hollow.Darkness == 1) return;
        Winner.Transform.ScaleTo(FarAway, SecondsToFade).Eased(Ease.InSine);
        Tween.Value(Winner.Color.A, 0f, SecondsToFade, share => Winner.Color = Color.White.WithAlpha(share)).On(this);
        Tween.Value(Hollow.Darkness, 1f, SecondsToFade, darkness => Hollow.Darkness = darkness).On(this);
    }

    /// <summary>There is nothing in it yet.</summary>
    public void Empty() => (Winner.Color, Hollow.Darkness) = (Color.White.WithAlpha(0), 1);

    public void LookOut() => Tween.Value(Hollow.Eyes, 1f, SecondsToBlink, eyes => Hollow.Eyes = eyes).On(Hollow);

    public void Blink() => Tween.Value(1f, 0.1f, SecondsToBlink, eyes => Hollow.Eyes = eyes).On(Hollow).OnComplete(LookOut);

    public void Answer(SlotRewardInfo info, bool isGift)
    {
        Place(info, isGift);
        Light(0);
        Winner.Transform.LocalScale = new(FarAway);
        Winner.Transform.ScaleTo(1, SecondsToSwell).Eased(Ease.OutBack);
        Tween.Value(0f, 1f, SecondsToSwell, Light).On(this);
    }

    private void Light(float share)
    {
        Winner.Color = Color.White.WithAlpha(_isGift ? Math.Min(1, share * 2) : 0);
        (Hollow.Darkness, Hollow.Wave) = (1 - share, share);
    }
}
