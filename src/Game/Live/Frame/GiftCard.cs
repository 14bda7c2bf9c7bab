/*
 * Builds a gift card and switches its look. The builder creates all the parts at once, tick and
 * lock included, without choosing a look, so Show has to follow before the card tells its state.
 * Show creates nothing: it swaps the ground, fades the icon and turns parts on or off.
 */
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Live.Frame;

public enum GiftLook
{
    /// <summary>White: its day will come.</summary>
    Later,

    /// <summary>Green.</summary>
    Ready,

    /// <summary>Sunk and pale, with a tick.</summary>
    Taken,

    /// <summary>With a lock: it takes more than time.</summary>
    Shut,
}

/// <summary>A card with one gift, or with what stands for several.</summary>
public sealed record GiftCard(Image Ground, VelButton Button, Glow Glow, AmountParts Gift, Image Tick, Image Lock)
{
    /// <summary>
    /// Sets the same properties for every look, so looks can follow each other in any order and
    /// nothing of the last one stays.
    /// </summary>
    public void Show(GiftLook look)
    {
        // Later and Shut share the plain card; only the lock tells them apart.
        Ground.Sprite = Pictures.Ui(look switch
        {
            GiftLook.Ready => "card-chosen",
            GiftLook.Taken => "inset",
            _ => "card",
        });
        Glow.Object.SetActive(look != GiftLook.Taken);
        Gift.Icon.Color = Color.White.WithAlpha(look == GiftLook.Taken ? 0.55f : 1);
        Gift.Text.Object.SetActive(look != GiftLook.Taken);
        Tick.Object.SetActive(look == GiftLook.Taken);
        Lock.Object.SetActive(look == GiftLook.Shut);
    }
}

public static class GiftCardBuilders
{
    public static GiftCard GiftCard(this Builder b, Component parent, float width = 190, float height = 236)
    {
        var ground = b.Card(parent, width, height).Named("Gift");
        var button = ground.Object.Add<VelButton>();
        // Goes by the shorter side, so the gift fits wide and tall cards alike: 190 by 236 gives
        // 102.6.
        var size = Math.Min(width, height) * 0.54f;
        var glow = b.Glow(ground, size * 0.65f).CenteredAt(Align.MiddleCenter, 0, 4);
        var gift = b.CountedGift(ground, size);
        gift.Root.CenteredAt(Align.MiddleCenter, 0, 4);
        // 0.135 is half of the tick's 0.27, so its lower edge stays 14 above the card's at any
        // width.
        var tick = b.Picture(ground, Pictures.Ui("check-disc"), width * 0.27f).CenteredAt(Align.LowerCenter, 0, (width * 0.135f) + 14);
        var locked = b.Icon(ground, "lock", width * 0.3f).CenteredAt(Align.UpperRight, -10, -10);
        return new(ground, button, glow, gift, tick, locked);
    }
}
