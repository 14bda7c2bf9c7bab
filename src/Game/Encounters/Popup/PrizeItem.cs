using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>What the player may give.</summary>
/// <param name="PrizeSprite">What lies there.</param>
/// <param name="IsGreater">It is larger.</param>
/// <param name="IsFavourite">They like nothing better.</param>
public sealed record PrizeItemData(Sprite PrizeSprite, bool IsGreater, bool IsFavourite);

/// <summary>One of the things to choose from.</summary>
public sealed class PrizeItem : Component
{
    public const float Size = 176;

    public static Template<PrizeItem> Template { get; } = new("Prize", b =>
    {
        var root = b.New<RectTransform>("Prize").Sized(Size, Size);
        var item = root.Object.Add<PrizeItem>();
        item.Plate = b.Picture(root, Pictures.Ui("round"), Size * 0.82f).CenteredAt(Align.MiddleCenter).Object;
        item.PrizeImage = b.Picture(root, null, Size).CenteredAt(Align.MiddleCenter);
        item.BonusPrizeImage = b.Picture(root, null, Size * 0.36f).CenteredAt(Align.UpperRight, -Size * 0.16f, -Size * 0.16f);
        item.Heart = b.Icon(root, "heart", Size * 0.3f).CenteredAt(Align.LowerRight, -Size * 0.16f, Size * 0.16f).Object;
        item.Button = b.TapArea<VelButton>(root, "Touch");
        return item;
    });

    public SceneObject Plate { get; set; } = null!; // all of these are set by the template
    public Image PrizeImage { get; set; } = null!;
    public Image BonusPrizeImage { get; set; } = null!;
    public SceneObject Heart { get; set; } = null!;
    public VelButton Button { get; set; } = null!;

    public PrizeItemData Data { get; private set; } = null!; // set by Init

    /// <param name="data">What it is.</param>
    /// <param name="isKnown">The player has found out what they like.</param>
    public void Init(PrizeItemData data, bool isKnown)
    {
        Data = data;
        PrizeImage.Sprite = data.PrizeSprite;
        var size = Size * (data.IsGreater ? 0.68f : 0.6f);
        PrizeImage.Sized(size, size);
        ShowBonus(null);
        ShowLiking(isKnown);
    }

    public void ShowLiking(bool isKnown) => Heart.SetActive(isKnown && Data.IsFavourite);

    /// <param name="bonus">Comes along with it; none: nothing does.</param>
    public void ShowBonus(Sprite? bonus) => (BonusPrizeImage.Sprite, BonusPrizeImage.Enabled) = (bonus, bonus != null);

    /// <summary>The one that the player wants to give lies on the plate.</summary>
    public void SetChosen(bool isChosen) => Plate.SetActive(isChosen);

    public RectTransform GetBonusPrizeRecTransform() => BonusPrizeImage.RectTransform;
}
