/*
 * Turns a type and sub-type into a sprite or a translation key. Features may supply their own
 * through IExchangeLook; SetIcon and the key methods ask the matching look first and fall back on
 * the tables and key patterns here. Common sprites come from the inventory thumbnails that
 * PreloadAssets loads into a dictionary by name, so that has to finish before icons are set. Names
 * and descriptions are returned as keys, which callers such as GoodsNames and NamedGoods have
 * translated.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Knows the picture and the names of everything the player can have.</summary>
public sealed class InventoryInfoProvider : Manager
{
    /// <summary>
    /// Several sub-types may share a picture, as Energy and MaxEnergy do. A score missing here gets
    /// its name from a look, if one matches, or else an empty one.
    /// </summary>
    private static readonly Dictionary<int, string> ScoreSprites = new()
    {
        [ScoreType.Coin] = "Coin",
        [ScoreType.Gem] = "Gem",
        [ScoreType.Energy] = "Energy",
        [ScoreType.MaxEnergy] = "Energy",
        [ScoreType.Experience] = "Experience",
        [ScoreType.MaxFarmCount] = "Farm",
        [ScoreType.EventToken] = "EventToken",
        [ScoreType.GoldPassEventScore] = "GoldPass",
        [ScoreType.SlotToken] = "SlotToken",
        [ScoreType.MergeEnergy] = "MergeEnergy",
        [ScoreType.PeriodicQuestEventToken] = "PeriodicQuestEventToken",
    };

    private static readonly Dictionary<int, string> PowerUpSprites = new()
    {
        [PowerUpType.DynamiteSmall] = "Dynamite_Small",
        [PowerUpType.EncounterPotion] = "EncounterPotion",
        [PowerUpType.DynamiteMedium] = "Dynamite_Medium",
        [PowerUpType.DynamiteBig] = "Dynamite_Big",
    };

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly List<IExchangeLook> _looks = [];

    /// <summary>
    /// Empty until the bundle has loaded; SetIcon takes an empty dictionary for an error and logs
    /// it.
    /// </summary>
    private Dictionary<string, Sprite> _inventorySprites = [];

    public override IReadOnlyList<IService?> GetDependencies() => [_resourceItemManager];

    public void SetIcon(Image? image, ExchangeData exchange)
    {
        // The image may be null or already destroyed by the time a caller sets it; then nothing
        // happens.
        if (!image.IsAlive()) return;
        var look = Look(exchange.Type, exchange.SubType);
        // True means that the feature has dealt with the picture itself, so the common sprites
        // must not overwrite it.
        if (look?.TrySetIcon(image, exchange) == true) return;
        // A name from the look wins unless it is null or empty. Without a look, goods 80 end up as
        // "InventoryIcon_80".
        SetIcon(image, look?.GetSpriteName(exchange.SubType) is { Length: > 0 } name ? name : GetExchangeSpriteName(exchange));
    }

    /// <summary>Where nothing else says what it is: a mouse that rests on the picture is told.</summary>
    public void SetNamedIcon(Image image, ExchangeData exchange)
    {
        SetIcon(image, exchange);
        // Reuses the component if the image has one, so a picture that is set again tells of the
        // new goods. Name also makes the image take touches.
        image.GetOrAddComponent<NamedGoods>().Name(image, exchange);
    }

    /// <summary>
    /// Goes straight to the common thumbnail of the goods, without asking a look.
    /// </summary>
    public void SetIcon(Image? image, int resourceItemType) => SetIcon(image, GetGoodsThumbnailName(resourceItemType));

    /// <summary>No picture if there is none of this name.</summary>
    public void SetIcon(Image? image, string? spriteName)
    {
        if (!image.IsAlive()) return;
        // An unknown name sets the sprite to null, which removes the previous picture. A null name
        // is replaced first because a dictionary lookup throws on a null key.
        if (_inventorySprites.Count > 0) image.Sprite = _inventorySprites.GetValueOrDefault(spriteName ?? "");
        else
        {
            LogManager.sendLogErrorEvent(
                "Inventory Sprites is null or empty! SpriteName:" + (spriteName ?? "null"), LogPriority.HIGH, nameof(InventoryInfoProvider),
                "SetInventoryIcon");
        }
    }

    public void SetOfferIcon(Image? image, string? spriteName) => SetIcon(image, spriteName);

    public void SetDecorationItemIcon(Image? image, int subType) =>
        SetIcon(image, new ExchangeData(ExchangeType.DecorationItem, subType, 1));

    /// <summary>Only pictures that are there at once: no decorations, avatars and buffs.</summary>
    public Sprite? GetInventoryIcon(ExchangeData exchange) => _inventorySprites.GetValueOrDefault(GetExchangeSpriteName(exchange));

    /// <summary>Empty for what has no common picture.</summary>
    public string GetExchangeSpriteName(ExchangeData exchange) => exchange.Type switch
    {
        ExchangeType.Score => ScoreSprites.GetValueOrDefault(exchange.SubType)
            ?? Look(exchange.Type, exchange.SubType)?.GetSpriteName(exchange.SubType) ?? "",
        ExchangeType.PowerUp => PowerUpSprites.GetValueOrDefault(exchange.SubType, ""),
        ExchangeType.ResourceItem => GetGoodsThumbnailName(exchange.SubType),
        _ => "",
    };

    /// <summary>Empty for anything else.</summary>
    public string GetDecorationItemThumbnailName(ExchangeData exchange) =>
        exchange.Type == ExchangeType.DecorationItem ? GetDecorationItemThumbnailName(exchange.SubType) : "";

    /// <inheritdoc cref="GetDecorationItemThumbnailName(ExchangeData)"/>
    public string GetDecorationItemThumbnailName(int subType) => Look(ExchangeType.DecorationItem, subType)?.GetSpriteName(subType) ?? "";

    public string GetNameTranslationKey(ExchangeData exchange) =>
        GetNameTranslationKey(new ExchangeTypeTuple(exchange.Type, exchange.SubType));

    /// <summary>Empty for what has no name, such as goods that only a newer game knows.</summary>
    public string GetNameTranslationKey(ExchangeTypeTuple item) =>
        Look(item.Type, item.SubType)?.GetNameTranslationKey(item.SubType) ?? item.Type switch
        {
            ExchangeType.Score => Key($"scoreItem_{item.SubType}_name"),
            ExchangeType.PowerUp => Key($"powerUpItem_{item.SubType}_name"),
            ExchangeType.ResourceItem => _resourceItemManager.FindResourceItemInfo(item.SubType)?.TranslationKey ?? "",
            _ => "",
        };

    public string GetDescriptionTranslationKey(ExchangeData exchange) =>
        GetDescriptionTranslationKey(new ExchangeTypeTuple(exchange.Type, exchange.SubType));

    /// <summary>
    /// A look that returns null leaves the choice to the patterns here, but an empty string from it
    /// stands. Unlike names, types without an arm still get a key, built from type and sub-type;
    /// unknown goods get an empty one.
    /// </summary>
    public string GetDescriptionTranslationKey(ExchangeTypeTuple item) =>
        Look(item.Type, item.SubType)?.GetDescriptionTranslationKey(item.SubType) ?? item.Type switch
        {
            ExchangeType.Score => Key($"scoreItem_{item.SubType}_info"),
            ExchangeType.PowerUp => Key($"powerUpItem_{item.SubType}_info"),
            ExchangeType.ResourceItem => _resourceItemManager.FindResourceItemInfo(item.SubType)?.InfoTranslationKey ?? "",
            _ => Key($"exchangeData_{item.Type}_{item.SubType}"),
        };

    /// <summary>The picture of goods, among the thumbnails of the inventory.</summary>
    public static string GetGoodsThumbnailName(int resourceItemType) => Key($"InventoryIcon_{resourceItemType}");

    protected override IEnumerator PreloadAssets()
    {
        // Sprite names must be unique within the bundle, since ToDictionary throws on a duplicate.
        // A null result becomes an empty dictionary, which shows later as the error logged in
        // SetIcon.
        LoadAllAssets<Sprite>(
            DynamicSpriteBundleNames.INVENTORY_THUMBNAILS_BUNDLENAME, sprites =>
                _inventorySprites = (sprites ?? []).ToDictionary(sprite => sprite.Name));
        yield return WaitForAssets();
    }

    /// <summary>
    /// The first match in the list wins: a look with a null SubType covers its whole type and hides
    /// a more specific one that comes after it.
    /// </summary>
    private IExchangeLook? Look(int type, int subType) =>
        _looks.Find(look => look.Type == type && (look.SubType == null || look.SubType == subType));

    /// <summary>
    /// Taking a FormattableString leaves the formatting to this method, so numbers in keys don't
    /// depend on the culture of the player's system.
    /// </summary>
    private static string Key(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
