/*
 * Checks pictures in two steps, because the game finds them through rows in the bundles and those
 * rows point to drawings in content/art. Wanted gathers a pair of bundle and name for what the
 * content shows, and Check reports the pairs that have no row. In the other direction, Check takes
 * the rows whose value is plain text and looks for the drawing behind each with IsDrawn. Islands
 * on the chart, portraits of speakers and drawings in found letters don't fit that scheme and have
 * checks of their own. The rule keeps no state: it reads everything from the GameContent that it
 * is handed.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks.Goods;
using BrindleCove.Game.Story.Retelling;
using static BrindleCove.Framework.Ui.Sprites.DynamicSpriteBundleNames;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>Whatever the game shows has a picture.</summary>
public sealed class PictureRule : IContentRule
{
    /// <summary>
    /// The first check only asks whether a row exists, even one with a null value; whether its
    /// drawing exists is left to the second. A row "wood" with the value "icons/wood" thus passes
    /// the first by its name and the second by its value. Distinct makes a picture that several
    /// things share one mistake instead of many. The bundles of item looks and decoration templates
    /// get other advice, since a row there describes how to make a thing and doesn't just name a
    /// picture. Rows that hold an object are passed over by the second check, as only a JsonValue
    /// can be a path.
    /// </summary>
    public IEnumerable<Mistake> Check(GameContent content) =>
    [
        .. Wanted(content).Distinct().Where(picture => !content.Named.Has(picture.Bundle, picture.Name))
            .Select(picture => Mistake.InBundle(picture.Bundle, picture.Name,
                picture.Bundle is ItemLooks.Bundle or DecorationItemTemplateManager.BundleName
                ? "the game can't make it without a row here. Copy that of something alike."
                : "this picture is missing. Write which one of content/art it is, such as \"icons/wood\".")),
        .. content.Named.All.Where(row => row.Value is JsonValue value && !IsDrawn(content, value.ToString()))
            .Select(row => Mistake.InBundle(row.Bundle, row.Name, $"there is no picture \"{row.Value}\" in content/art.")),
        .. Uncharted(content),
        .. content.Table<InvitationCollection>().Invitations.Where(invitation => !IsDrawn(content, "portraits/" + invitation.Speaker))
            .Select(invitation => Mistake.InTable<InvitationCollection>($"TranslationKey {invitation.TranslationKey}",
                $"there is no portrait \"{invitation.Speaker}\" in content/art.")),
        .. content.Table<FoundLetterCollection>().Letters.Where(found => found.Drawing != "" && !IsDrawn(content, "ui/" + found.Drawing))
            .Select(found => Mistake.InTable<FoundLetterCollection>($"Item {found.Item}",
                $"there is no drawing \"{found.Drawing}\" in content/art/ui.")),
    ];

    /// <summary>Islands on the chart have an atlas of their own.</summary>
    private static IEnumerable<Mistake> Uncharted(GameContent content)
    {
        // The whole atlas is one row with its pictures nested under "sprites", so NamedThings.Has,
        // which knows only names of rows, can't find them. If the row or its "sprites" is missing,
        // the empty object stands in, and each island is reported instead of the check failing.
        var chart = content.Named.Find(ExpeditionIconManager.BundleName, ExpeditionIconManager.AtlasName)?["sprites"] as JsonObject ?? [];
        // Only the key in the atlas counts here; what stands behind it isn't looked at.
        return content.Islands.Select(island => ExpeditionIconManager.PictureOf(island.Source.Name))
            .Where(picture => !chart.ContainsKey(picture))
            .Select(picture => Mistake.InBundle(ExpeditionIconManager.BundleName, picture,
                $"this picture is missing in \"{ExpeditionIconManager.AtlasName}\"."));
    }

    /// <summary>
    /// Something new that the game shows is checked only once it has an entry here. Names may
    /// repeat, as Check removes doubles. An empty name means "no picture" just for live quests,
    /// their tasks and the steps of the gold pass: a step with a free picture and an empty second
    /// name yields one pair. Elsewhere an empty name stays in and is looked up like any other, so a
    /// forgotten one shows up as a mistake. That is also why rows read as raw JSON turn a missing
    /// field into "" and aren't skipped. Hidden goods and FeatureType.None want nothing.
    /// </summary>
    private static IEnumerable<(string Bundle, string Name)> Wanted(GameContent content) =>
    [
        .. content.Maps.Select(island => (MAP_HUD_ICONS, QuestAreaItem.THUMBNAIL_NAME_PREFIX + island.TemplateName)),
        .. content.Goods.Values.Where(item => item.Category != ResourceItemCategory.Hidden).Select(item => (
            INVENTORY_THUMBNAILS_BUNDLENAME, InventoryInfoProvider.GetGoodsThumbnailName(item.Type))),
        .. content.Story.Select(quest => (QUEST_THUMBNAILS_BUNDLENAME, quest.ThumbnailName)),
        .. content.Story.SelectMany(quest => quest.Tasks).Select(task => (TASK_THUMBNAILS_BUNDLENAME, task.ThumbnailName)),
        .. content.LiveQuests.Select(row => (QUEST_THUMBNAILS_BUNDLENAME, row.Quest.ThumbnailName))
            .Where(picture => picture.ThumbnailName != ""),
        .. content.LiveQuests.SelectMany(row => row.Quest.Tasks).Select(task => (TASK_THUMBNAILS_BUNDLENAME, task.ThumbnailName))
            .Where(picture => picture.ThumbnailName != ""),
        .. content.Events.SelectMany(island => island.View.Things).Select(thing => (QUEST_THUMBNAILS_BUNDLENAME, thing.Picture)),
        .. content.Events.SelectMany(island => new[] { island.ThumbnailName, EventThumbnails.NameOf(island.ThumbnailName) })
            .Select(name => (EVENT_THUMBNAILS_BUNDLENAME, name)),
        .. content.Table<GoldPassEventCollection>().GoldPassEventData.SelectMany(season => season.Stages)
            .SelectMany(step => new[] { step.FreeThumbnailName, step.GoldPassThumbnailName }).Where(name => name != "")
            .Select(name => (GOLDPASS_THUMBNAILS_BUNDLENAME, name)),
        .. content.Buildings().Select(building => (BUILDING_THUMBNAILS_BUNDLENAME, building.SubType)),
        .. content.SideQuests.Select(quest => (MAP_SIDE_QUEST_THUMBNAILS_BUNDLENAME, quest.ThumbnailName)),
        .. content.SideQuests.SelectMany(quest => quest.Tasks).Select(task => (TASK_THUMBNAILS_BUNDLENAME, task.ThumbnailName)),
        .. content.RowsOf<FurnacePrizeInfoCollection>()
            .Select(prize => (FURNACE_PRIZE_IMAGES_BUNDLENAME, prize.Json["Type"]?.ToString() ?? "")),
        .. content.Table<FurnaceBuildingInfoCollection>().FurnaceBuildings
            .Select(fire => (BaseFurnaceAddProgressState.PROGRESS_END_ICON_BUNDLE_NAME, fire.Type)),
        .. content.RowsOf<TavernFoodInfoCollection>().Select(food => (TAVERN_FOOD_IMAGES_BUNDLENAME, food.Json["Type"]?.ToString() ?? "")),
        .. content.RowsOf<DecorationItemsCollection>()
            .Select(row => (DECORATION_ITEMS_THUMBNAILS_BUNDLENAME, row.Json["ThumbnailName"]?.ToString() ?? "")),
        .. content.Table<DecorationItemsCollection>().DecorationItems.Select(decoration => (
            DecorationItemTemplateManager.BundleName, DecorationItemTemplateManager.NameOf(decoration.Type, decoration.TemplateName))),
        .. content.RowsOf<ProfileAvatarInfoCollection>()
            .Select(row => (USER_AVATAR_THUMBNAILS_BUNDLENAME, row.Json["Thumbnail"]?.ToString() ?? "")),
        .. content.Table<AnimalBuildingInfoCollection>().AnimalBuildings.SelectMany(house => house.Recipes)
            .SelectMany(animal => new[]
            {
                animal.ThumbnailName, AnimalPopupBuyArea.PortraitOf(animal.AnimalType), BuyAnimalTaskHandler.PictureOf(animal.AnimalType),
            })
            .Select(name => (ANIMAL_THUMBNAILS_BUNDLENAME, name)),
        .. content.TablesWith<ILimitableInfoCollection>().SelectMany(table => table.GetLimitableInfoList(), (table, info) => (
            table.GetLimitThumbnailsBundleName(), info.GetLimitableType())),
        .. content.Islands.SelectMany(island => island.Kinds)
            .Select(kind => (ItemLooks.Bundle, ItemKind.NameOf(kind.Type, kind.Subtype))),
        .. content.Table<FarmBuildingInfoCollection>().FarmBuildings // players buy beds, so no island's map needs to have any
            .Select(bed => (ItemLooks.Bundle, ItemKind.NameOf(MapItemType.FarmBuilding, bed.Type))),
        .. content.Table<TreeFarmBedInfoCollection>().TreeFarmBeds
            .Select(bed => (ItemLooks.Bundle, ItemKind.NameOf(MapItemType.TreeFarmBed, bed.Type))),
        .. Enum.GetValues<FeatureType>().Where(feature => feature != FeatureType.None).SelectMany(FeatureTypeHelper.GetSpriteNames)
            .Select(name => (FEATURE_UNLOCK_THUMBNAILS_BUNDLENAME, name)),
    ];

    /// <summary>
    /// The picture is a path below content/art, folder included. Rows in bundles already hold it in
    /// that form, while invitations and letters hold the bare name, so their callers put
    /// "portraits/" or "ui/" before it. A speaker "x" is looked up as "portraits/x".
    /// </summary>
    private static bool IsDrawn(GameContent content, string picture) => content.Folders.FindPicture(picture) != null;
}
