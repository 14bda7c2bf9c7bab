/*
 * Applies to one recipe in one building: CanBuff needs the building's type and subtype as well as
 * the recipe's product to match the parameters. ProductOf reads that product from the parameters
 * for the match, the item name in the bubble and the thumbnail, so all three stay in step.
 */
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>A building can make several of one thing in a single go.</summary>
public sealed class MultiplyRecipeBuffHandler() : BuffHandler(BuffType.RecipeMultiplier, ""), IRecipeBuffHandler
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _resourceItemManager];

    public bool CanBuff(KeyValueParameters parameters, MapItemDefinition mapItemDefinition, RecipeBase recipe) =>
        parameters.IsFor(mapItemDefinition.ItemType, mapItemDefinition.ItemSubType) && ProductOf(parameters) == recipe.Product;

    public override string GetInfoTranslation(BuffInfo info) => Text("buff.multiplyrecipe.production", "value", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info) => Text(
        "bubble.buff.multiplyrecipe.production",
        "item", Text(_resourceItemManager.GetResourceItemInfo(ProductOf(info.BuffParameters)).TranslationKey), "value",
        GetValue(info.Value));

    public override string GetThumbnailEffectText(float value) => "x" + GetValue(value);

    /// <summary>
    /// The picture depends on the product, so it is chosen for each buff from its parameters and
    /// not from the fixed name given to the constructor.
    /// </summary>
    public override void SetThumbnailSprite(Image image, BuffInfo info, Action<bool>? callback) =>
        SetGoodsSprite(image, ProductOf(info.BuffParameters), callback);

    private static int ProductOf(KeyValueParameters parameters) => parameters.GetIntParam(BuffParameterKeys.RECIPE_ITEM);
}
