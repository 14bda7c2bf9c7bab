using BrindleCove.Framework.Ui.Kit;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>What may come after a turn.</summary>
/// <param name="PrizeSprite">What lies there.</param>
/// <param name="BonusPrizeSprite">None if nothing comes with it.</param>
/// <param name="PrizeText">How much.</param>
/// <param name="IsGreater">It is larger.</param>
public sealed record PrizeItemData(Sprite PrizeSprite, Sprite? BonusPrizeSprite, string PrizeText, bool IsGreater)
{
    public bool HasBonusPrize => BonusPrizeSprite != null;
}

/// <summary>One of the things to choose from.</summary>
public sealed class PrizeItem : Component
{
    public const float Size = 176;

    public static Template<PrizeItem> Template { get; } = new("Prize", b =>
    {
        var root = b.New<RectTransform>("Prize").Sized(Size, Size);
        var item = root.Object.Add<PrizeItem>();
        item.Card = b.Group(root, "Card").Sized(Size, Size).At(Align.MiddleCenter);
        item.Light = b.Glow(item.Card, Size * 0.52f).CenteredAt(Align.MiddleCenter, 0, 8);
        item.PrizeImage = b.Picture(item.Card, null, Size * 0.54f).CenteredAt(Align.MiddleCenter, 0, 14);
        item.PrizeText = b.Label(item.Card, TextStyle.Amount.Sized(Size * 0.27f), "", Size - 20, Size * 0.3f).At(Align.LowerCenter, 0, 10);
        item.BonusPrizeImage = b.Picture(item.Card, null, Size * 0.36f).CenteredAt(Align.UpperRight, -Size * 0.16f, -Size * 0.16f);
        return item;
    });

    public RectTransform Card { get; set; } = null!; // all of these are set by the template
    public Glow Light { get; set; } = null!;
    public Image PrizeImage { get; set; } = null!;
    public Image BonusPrizeImage { get; set; } = null!;
    public Label PrizeText { get; set; } = null!;

    public PrizeItemData? Data { get; private set; }

    public void Init(PrizeItemData data)
    {
        Data = data;
        (PrizeImage.Sprite, PrizeText.Text) = (data.PrizeSprite, data.PrizeText);
        var size = Size * (data.IsGreater ? 0.68f : 0.54f);
        PrizeImage.Sized(size, size);
        (BonusPrizeImage.Sprite, BonusPrizeImage.Enabled) = (data.BonusPrizeSprite, data.HasBonusPrize);
    }

    /// <summary>The one they have decided on.</summary>
    public void SetChosen(bool isChosen) => Light.Object.SetActive(isChosen);

    public RectTransform GetBonusPrizeRecTransform() => BonusPrizeImage.RectTransform;
}
