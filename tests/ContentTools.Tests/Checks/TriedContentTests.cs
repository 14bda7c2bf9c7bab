/*
 * Checks that TriedContent reports values, fields and counts that the noted content has not used
 * yet, and stays quiet about rows that only combine known things in a new way. Both tests note the
 * content as it stands, change files of the copy through content.Change, and ask FindNew what
 * differs from what was noted. The class fixture shares one copy between the tests, so each change
 * has to be disposed before the next test reads.
 */
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

public sealed class TriedContentTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    [Fact]
    public void What_nobody_has_done_before_is_told_until_it_is_noted()
    {
        (string File, string Text, string Other, string News)[] changes =
        [
            ("BuffExchangeInfos", "0.25", "25", "BuffKey 3002: nobody has tried 25 in \"BuffInfo.Value\" yet, only 0.25."),
            ("ClaimableBuildings", "\"BoosterInfos\"", "\"RemoveAfterCompletion\": true, \"BoosterInfos\"",
                "made use of \"RemoveAfterCompletion\""),
            ("Encounters", "\"Requirement\": { \"t\": 2, \"st\": 3,", "\"Requirement\": { \"t\": 2, \"st\": 1,", "tried Coin in"),
            ("FarmBuildings", "\"ProductAmount\": 1, ", "", "left out \"Recipes[0].ProductAmount\""),
            ("ResourceItemRewardConvertInfos", "[]", "[{ \"SubType\": 170 }]", "SubType 170: nobody has made use of \"SubType\""),
            ("SelectableRewardGroupInfoCollection", "\"v\": 2 }]", "\"v\": 2 }, { \"t\": 2, \"st\": 2, \"v\": 3 }]",
                "tried 3 entries in \"Rewards\""),
            ("TileDefinitionCollection", "\"Texture\"", "\"Animated\"", "Id 101: nobody has tried Animated in \"ViewType\" yet"),
            ("../settings/guides", "\"DailyGift.TimeInterval\": 86400", "\"DailyGift.TimeInterval\": 0",
                "content/settings: new: DailyGift.TimeInterval"),
        ];
        // Without this note of the untouched copy, FindNew would have nothing to measure the
        // changes against.
        TriedContent.Note(Read());
        // ToList carries out the changes at once. A lazy Select would leave the files as they were
        // until after FindNew had read them.
        var undo = changes.Select(change => content.Change($"collections/{change.File}.json", change.Text, change.Other)).ToList();

        var news = TriedContent.FindNew(Read());
        TriedContent.Note(Read());
        var later = TriedContent.FindNew(Read());

        // Undone ahead of the asserts, so that a failing one doesn't leave the shared copy
        // changed.
        undo.ForEach(change => change.Dispose());
        Assert.All(changes, change => Assert.Contains(news, piece => piece.ToNews().Contains(change.News, StringComparison.Ordinal)));
        // Together with the check above, this rules out by-products: eight changes must give eight
        // pieces of news.
        Assert.Equal(changes.Length, news.Count);
        Assert.Empty(later);
    }

    [Fact]
    public void Ordinary_new_rows_are_no_news()
    {
        TriedContent.Note(Read());
        // The new text repeats the bracket that it replaces and ends with a comma, so the new row
        // stands before the old ones. The tree, recipe and quest below refer to this item 1170 or
        // to each other.
        using var good = content.Change("collections/ResourceItems.json", "[", """
            [{ "Type": 1170, "Category": "Raw", "CoinValue": 2, "TranslationKey": "res.1170.name", "InfoTranslationKey": "res.1170.info" },
            """);
        using var tree = content.Change("collections/MapItems.json", "[", """
            [{ "Type": "Tree", "SubType": "Birch", "EnergyRequirement": 3, "BaseRewards": [{ "t": 3, "st": 1170, "v": 2 }] },
            """);
        using var recipe = content.Change("collections/ProductionBuildings.pothill.json", "{ \"Product\"", """
            { "Product": 1170, "ProductAmount": 2, "TimeInSeconds": 900, "UnlockLevel": 28, "Ingredients": [{ "t": 3, "st": 20, "v": 6 }] },
            { "Product"
            """);
        using var quest = content.Change("collections/StoryQuests.json", "[", """
            [{ "QuestId": 2050, "MapIndex": "Base", "TranslationKey": "quest.2050", "ThumbnailName": "Quest_Birch",
               "RequiredQuestIds": [2009], "Rewards": [{ "t": 2, "st": 5, "v": 800 }, { "t": 2, "st": 1, "v": 120 }],
               "Tasks": [{ "TaskId": 1, "Type": "ClearMapItem", "Target": 30, "ThumbnailName": "Task_Birch",
                           "TaskParameters": { "KeyList": ["MapItemType", "MapItemSubType"], "ValueList": ["Tree", "Birch"] } }] },
            """);

        Assert.Empty(TriedContent.FindNew(Read()));
    }

    /// <summary>
    /// Fails on any unreadable file, so that a change which breaks the JSON can't pass for content
    /// without news.
    /// </summary>
    private GameContent Read()
    {
        var read = GameContent.Read(content.Folders, out var unreadable);
        Assert.Empty(unreadable);
        return read;
    }
}
