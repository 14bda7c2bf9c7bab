using BrindleCove.ContentTools.Checks;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Framework.Data;

namespace BrindleCove.ContentTools.Tests.Build;

/// <summary>Does what docs/content.md says.</summary>
public sealed class NewContentTests
{
    [Fact]
    public void A_new_tree_and_what_it_yields_need_only_files()
    {
        using var content = new CheckTests.Copy();
        Add("bundles/inventory-thumbnails.json", "{", """{ "InventoryIcon_1170": "icons/wood", """);
        Add("collections/ResourceItems.json", "[", """[{ "Type": 1170, "Category": "Raw", "TranslationKey": "res.1170.name", "InfoTranslationKey": "res.1170.info" },""");
        foreach (var language in new[] { "en", "de" }) Add($"texts/{language}/goods.json", "{", """{ "res.1170.name": "Resin", "res.1170.info": "Sticks to its word.\nFor the market.", """);
        Add("bundles/generated-map-items.json", "{", """{ "Tree-Birch": { "kind": "template", "use": "MapItem.Sprite", "picture": ["pine", "pine-2"] }, """);
        Add("collections/MapItems.json", "[", """[{ "Type": "Tree", "SubType": "Birch", "EnergyRequirement": 3, "BaseRewards": [{ "t": 3, "st": 1170, "v": 2 }] },""");
        Add("collections/MerchantBuildings.json", "[140, 150,", "[1170, 140, 150,");
        Add("maps/Base/map.json", "\"Tree-Pine\": 24", "\"Tree-Pine\": 24, \"Tree-Birch\": 3");
        var before = MapBundles.Compile(content.Folders, "Base").MapItemDefinitions.ToDictionary(item => item.Id!, item => item.Rect);

        Scattering.Complete(content.Folders, "Base", _ => { });

        Assert.Empty(ContentCheck.Run(content.Folders));
        var map = MapBundles.Compile(content.Folders, "Base");
        Assert.Equal(["Tree_Birch_1_1", "Tree_Birch_1_2", "Tree_Birch_1_3"], map.SerializedAllMapItemRewardDicts.Single(type => type.Key == ExchangeType.ResourceItem).Value!.Single(item => item.Key == 1170).Value!);
        Assert.All(before, item => Assert.Equal(item.Value, map.MapItemDefinitions.Single(other => other.Id == item.Key).Rect));

        void Add(string file, string text, string more) => content.Change(file, text, more);
    }
}
