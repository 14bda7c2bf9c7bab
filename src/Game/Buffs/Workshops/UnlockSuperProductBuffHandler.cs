/*
 * Supplies the texts and picture for a product that a building can now make. The product is
 * optional in the parameters: ProductName returns null without one, and the info and bubble texts
 * then use their default keys. The building itself is matched by the base class.
 */
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>A building learns its masterpiece.</summary>
public sealed class UnlockSuperProductBuffHandler() : BuildingBuffHandler(BuffType.UnlockSuperProduct, "UnlockSuperProduct_Thumbnail")
{
    private const string InfoKey = "buff.unlocksuperproduct.production.info";

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _resourceItemManager];

    public override string GetTitleTranslation(BuffInfo info) => Text("buff.unlocksuperproduct.production.title");

    public override string GetInfoTranslation(BuffInfo info) =>
        ProductName(info) is { } product ? Text(InfoKey, "value", product) : Text(InfoKey + ".default");

    public override string GetBubbleInfoTranslation(BuffInfo info) => ProductName(info) is { } product
        ? Text("bubble." + InfoKey, "item", BuildingName(info), "value", product)
        : Text($"bubble.{InfoKey}.default");

    /// <summary>
    /// Hides the number, since this buff is about a product and not an amount.
    /// </summary>
    public override string GetThumbnailEffectText(float value) => "";

    public override void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback)
    {
        // Without a product there is no goods picture to show, so the base sets the thumbnail.
        if (info.BuffParameters.ResourceItem() is { } product) SetGoodsSprite(image, product, callback);
        else base.SetThumbnailSprite(image, info, callback);
    }

    private string? ProductName(BuffInfo info) =>
        info.BuffParameters.ResourceItem() is { } product ? Text(_resourceItemManager.GetResourceItemInfo(product).TranslationKey) : null;
}
