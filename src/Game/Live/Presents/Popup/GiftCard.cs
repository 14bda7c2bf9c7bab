/*
 * Holds the picture side of a gift card: GiftCardBuilders assembles ground, glow, gift and tick,
 * and GiftCard.Show restyles these same parts for a GiftLook. Show sets every property it uses on
 * each call, so looks can follow each other in any order.
 */
namespace BrindleCove.Game.Live.Presents.Popup;

public enum GiftLook
{
    /// <summary>White: its day will come.</summary>
    Later,

    /// <summary>Green.</summary>
    Ready,

    /// <summary>Sunk and pale, with a tick.</summary>
    Taken,
}

/// <summary>A card with one gift, or with what stands for several.</summary>
public sealed record GiftCard(Image Ground, Glow Glow, AmountParts Gift, Image TickImage)
{
    public void Show(GiftLook look)
    {
        // Later takes the default arm, and so would any value added to the enum.
        Ground.Sprite = Pictures.Ui(look switch
        {
            GiftLook.Ready => "card-chosen",
            GiftLook.Taken => "inset",
            _ => "card",
        });
        Glow.Object.SetActive(look != GiftLook.Taken);
        Gift.Icon.Color = Color.White.WithAlpha(look == GiftLook.Taken ? 0.55f : 1);
        Gift.Text.Object.SetActive(look != GiftLook.Taken);
        TickImage.Object.SetActive(look == GiftLook.Taken);
    }
}

public static class GiftCardBuilders
{
    public static GiftCard GiftCard(this Builder b, Component parent, float width, float height)
    {
        var ground = b.Card(parent, width, height).Named("Gift");
        // The shorter side counts, so a tall card doesn't get an oversized gift: 252 by 304 gives
        // 252 * 0.54 = 136.08.
        var size = Math.Min(width, height) * 0.54f;
        var glow = b.Glow(ground, size * 0.65f).CenteredAt(Align.MiddleCenter, 0, 4);
        var gift = b.CountedGift(ground, size);
        gift.Root.CenteredAt(Align.MiddleCenter, 0, 4);
        // 0.135 is half of the tick's 0.27, so its lower edge stays 14 above the card's, whatever
        // the width.
        var tick = b.Picture(ground, Pictures.Ui("check-disc"), width * 0.27f).CenteredAt(Align.LowerCenter, 0, (width * 0.135f) + 14);
        return new(ground, glow, gift, tick);
    }
}
