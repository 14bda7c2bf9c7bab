using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>Something that the new level opens: a building, goods, or more of something.</summary>
public sealed class LevelUpUnlockedItem : Component
{
    /// <summary>Two of them stand side by side.</summary>
    public const float SharedWidth = 228;

    private static readonly Insets RoomOfName = new(94, 8, 4, 8);
    private static readonly Insets RoomBelowFlag = RoomOfName with { Top = 36 };

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    // Set by the template.
    public Image Icon { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public Label InfoText { get; set; } = null!;
    public SceneObject NewIndicator { get; set; } = null!;

    /// <summary>Where the flag stands beside the name, that of the name without it. What isn't new comes last.</summary>
    public Insets? RoomWithoutFlag { get; set; }

    /// <summary>Where the name stands over what is said of it, that of the name alone.</summary>
    public Insets? RoomWithoutInfo { get; set; }
    public Button Card { get; set; } = null!;
    public SceneObject SearchIcon { get; set; } = null!;

    /// <summary>Says that there may be more of what has that name.</summary>
    public static string MoreKeyOf(string nameKey) => nameKey + ".more";

    public void Init(int resourceItemType, bool isNew)
    {
        _inventoryInfoProvider.SetIcon(Icon, resourceItemType);
        var product = new ExchangeTypeTuple(ExchangeType.ResourceItem, resourceItemType);
        Describe(_goodsNames.Of(resourceItemType), _inventoryInfoProvider.GetDescriptionTranslationKey(product), isNew);
    }

    /// <param name="bundle">Holds its picture.</param>
    /// <param name="spriteName">The picture.</param>
    /// <param name="nameKey">Its name.</param>
    /// <param name="isRuin">It says that the player can mend it.</param>
    /// <param name="leadThere">A click on it.</param>
    public void InitNewBuilding(string bundle, string spriteName, string nameKey, bool isRuin, Action leadThere)
    {
        Card.Enabled = true;
        Card.Clicked.Add(leadThere);
        SearchIcon.SetActive(true);
        _thumbnailProvider.SetSprite(Icon, bundle, spriteName);
        Describe(_localizationManager.GetLocalizedString(nameKey), isRuin ? "levelup.building" : null, true);
    }

    public void InitLimitItem(string bundle, string limitType, string nameKey, int amount)
    {
        _thumbnailProvider.SetSprite(Icon, bundle, limitType);
        var more = _localizationManager.GetLocalizedString(MoreKeyOf(nameKey), "count", amount.ToString(CultureInfo.InvariantCulture));
        Describe(more, nameKey, false);
    }

    public void InitMoreEnergy(int amount)
    {
        Icon.Sprite = Pictures.Icon("max-energy");
        var more = _localizationManager.GetLocalizedString(
            "levelup.energy.more", "count", amount.ToString(CultureInfo.InvariantCulture));
        Describe(more, null, false);
    }

    /// <summary>There are others: it makes itself small, and names itself only.</summary>
    public void ShareRow()
    {
        this.Sized(SharedWidth, this.Rect().Rect.Height);
        Icon.Transform.LocalScale = new(0.85f);
        Icon.CenteredAt(Align.MiddleLeft, 48, 0);
        InfoText.Object.SetActive(false);
        NewIndicator.Transform.At(Align.UpperRight, 0, 0).LocalScale = new(0.55f);
        NameText.Filling(NewIndicator.ActiveSelf ? RoomBelowFlag : RoomOfName);
        (NameText.Style, NameText.FitFontSize) = (NameText.Style.Aligned(Align.MiddleLeft) with { Wraps = true }, (16, 26));
    }

    private void Describe(string name, string? infoKey, bool isNew)
    {
        var info = infoKey == null ? "" : _localizationManager.GetLocalizedString(infoKey);
        (NameText.Text, InfoText.Text) = (name, info.Split('\n')[0]); // there is room for one line
        NewIndicator.SetActive(isNew);
        if (!isNew && RoomWithoutFlag is { } room) NameText.Filling(room);
        if (info.Length == 0 && RoomWithoutInfo is { } middle) NameText.Filling(middle);
    }
}
