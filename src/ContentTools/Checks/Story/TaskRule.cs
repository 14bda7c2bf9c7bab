/*
 * Gathers the tasks of all quest tables and of invitations, and tests each against the content it
 * speaks of. All brings them into one shape, a table, a row and a quest, so that Check can report
 * where a fault stands. Faults first settles whether the type may be used in that quest at all,
 * then Targets looks at the number and FaultsOfParameters at the words. The words go on to
 * FaultOf, which picks a check for each. There null means that nothing is wrong, and a text is the
 * cure to report.
 */
using System.Globalization;
using System.Text.Json;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using static BrindleCove.Game.Common.Deeds.TaskParameterConstants;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every task can be done: it is written as the game counts it, and what it speaks of exists.</summary>
public sealed class TaskRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var (table, row, quest) in All(content))
        {
            // An AfterTaskId of 0 waits for nothing. Take(place) gives only the tasks above this
            // one: in a quest with the tasks 1, 2 and 3, task 2 may wait for 1, but waiting for 3
            // or for itself is reported.
            foreach (var task in quest.Tasks.Where((task, place) =>
                task.AfterTaskId != 0 && !quest.Tasks.Take(place).Any(before => before.TaskId == task.AfterTaskId)))
                yield return Mistake.InTable(table, $"{row}, TaskId {task.TaskId}",
                    $"it waits for task {task.AfterTaskId}, which must stand before it in this quest.");
            foreach (var task in quest.Tasks)
                foreach (var cure in Faults(content, quest, task))
                    yield return Mistake.InTable(table, $"{row}, TaskId {task.TaskId}", cure);
        }
    }

    /// <summary>
    /// An invitation has a task but no quest, so a plain BaseQuestInfo on the home map is wrapped
    /// around it. As that is neither a story quest nor a periodic one, the limits for those don't
    /// touch it. Side quests carry the id of their group in the row besides their own.
    /// </summary>
    private static IEnumerable<(string Table, string Row, BaseQuestInfo Quest)> All(GameContent content) =>
    [
        .. content.Story.Select(quest => (ContentTables.NameOf<StoryQuestCollection>(), quest.Row(), (BaseQuestInfo)quest)),
        .. from island in content.Table<MapSideQuestsCollection>().MapSideQuests
           from quest in island.MapSideQuestInfos
           select (ContentTables.NameOf<MapSideQuestsCollection>(), $"MapSideQuestsId {island.MapSideQuestsId}, {quest.Row()}",
               (BaseQuestInfo)quest),
        .. content.LiveQuests.Select(row => (row.Table, row.Quest.Row(), row.Quest)),
        .. from invitation in content.Table<InvitationCollection>().Invitations
           where invitation.Task != null
           select (ContentTables.NameOf<InvitationCollection>(), $"TranslationKey {invitation.TranslationKey}",
               new BaseQuestInfo { MapIndex = MapTypeHelper.BaseMapIndex, Tasks = [invitation.Task!] }),
    ];

    /// <summary>
    /// The first test that fails in the chain ends it with a single fault, since the later ones
    /// would say little about a type that can't stand here. Only a type that passes them all has
    /// its target and parameters checked, and these two can report faults together.
    /// </summary>
    private static IEnumerable<string> Faults(GameContent content, BaseQuestInfo quest, TaskInfo task)
    {
        // This must come first: TryRead lets through only types that are keys of
        // TaskParameters.Of, and FaultsOfParameters looks the type up there without asking.
        if (!TaskParameters.TryRead(task.Type, out var type))
            return [$"\"{task.Type}\" is no type of task that ever counts. Known are {string.Join(", ", TaskParameters.Of.Keys)}."];
        if (type == TaskType.HelpClanmate) return [$"{type} belongs on the board of a club. Many players have switched clubs off."];
        if (quest is PeriodicQuestData && TaskParameters.IsDoneForGood(type))
            return [$"{type} is done for good one day, and tides come again and again."];
        // Event quests that aren't part of their event's story are let off here, but not from the
        // test for expeditions below.
        if (quest is StoryQuestInfo and not EventQuestInfo { IsEventStoryQuest: false } && !TaskParameters.IsForStories(type))
            return [$"no story can ask for {type}. Take a {TaskType.ClearMapItem} or a {TaskType.RestoreMapItem} for each kind of thing."];
        if (quest is StoryQuestInfo && MapTypeHelper.IsExpeditionMap(quest.MapIndex) && !TaskParameters.OnExpeditions.Contains(type))
            return [$"the machine player can't do {type} on an expedition. It knows {string.Join(", ", TaskParameters.OnExpeditions)}."];
        return [.. Targets(task, type), .. FaultsOfParameters(content, task, type)];
    }

    /// <param name="type">That of the task, one of <see cref="TaskParameters.Of"/>.</param>
    internal static IEnumerable<string> FaultsOfParameters(GameContent content, TaskInfo task, TaskType type)
    {
        var words = TaskParameters.Of[type];
        // The optional word is taken out before the comparison only, and its value is still
        // checked below. A CompleteOrder with MERCHANT_TYPE and RESOURCE_ITEM_TYPE is left with
        // MERCHANT_TYPE, which is just what the table asks for. Types without an optional word get
        // null here, which equals no key.
        var named = task.TaskParameters.Values.Keys.Where(word => word != TaskParameters.Optional.GetValueOrDefault(type));
        // Both sides are sorted, so the order in the file doesn't matter. Values are looked at
        // only once the names fit, because some checks read a second parameter: Y needs X, and
        // goods may need their workshop or market. With a word missing, the one fault is the list
        // of the right ones.
        return named.Order(StringComparer.Ordinal).SequenceEqual(words.Order(StringComparer.Ordinal))
            ? task.TaskParameters.Values.Select(word => FaultOf(content, task, type, word.Key, word.Value)).OfType<string>()
            : [$"{type} takes exactly these parameters: {(words.Length == 0 ? "none" : string.Join(", ", words))}."];
    }

    private static IEnumerable<string> Targets(TaskInfo task, TaskType type)
    {
        // At most one fault comes from here. A target of 0 or less is told first, then one above 1
        // for a single deed, and the limit of days concerns DailyLogin alone.
        if (task.Target < 1) yield return "\"Target\" must be above 0.";
        else if (task.Target > 1 && TaskParameters.CountsOnce(type))
            yield return $"\"Target\" must be 1, for {type} asks for a single deed.";
        else if (type == TaskType.DailyLogin && task.Target > DailyGiftManager.TOTAL_DAY_COUNT)
            yield return $"the days are counted up to {DailyGiftManager.TOTAL_DAY_COUNT}, and then anew. Lower \"Target\".";
    }

    private static string? FaultOf(GameContent content, TaskInfo task, TaskType type, string word, string value) => word switch
    {
        MAP_INDEX => content.HasMap(value) ? null : $"there is no island \"{value}\".",
        X or Y => IsWhole(value) ? Standing(content, task, word) : $"\"{word}\" must be a whole number.",
        MAP_ITEM_TYPE => FaultOfKind(type, value),
        MAP_ITEM_DEFINITION_ID => content.HasItem(value) ? null : $"no island has a thing with the id \"{value}\".",
        MAP_ITEM_SUB_TYPE or MERCHANT_TYPE => FaultOfNames(content, task, type, [value]),
        MAP_ITEM_SUB_TYPE_MULTIPLE => FaultOfNames(content, task, type, NamesIn(value)),
        RESOURCE_ITEM_TYPE => FaultOfGoods(content, task, type, value),
        ANIMAL_TYPE => content.RowsOf<AnimalBuildingInfoCollection>().SelectMany(row => row.Parts())
            .Any(part => (string?)part["AnimalType"] == value)
            ? null
            : $"no recipe in AnimalBuildings has the animal \"{value}\".",
        DECORATION_ITEM_TYPE => content.RowsOf<DecorationItemsCollection>().Any(row => row.Json["Type"]?.ToString() == value)
            ? null
            : $"there is no decoration {value} in DecorationItems.",
        DECORATION_SLOT_ID => IsStand(content, value) ? null : $"no stand for decorations at home is called \"{value}\".",
        _ => null,
    };

    /// <summary>
    /// The id alone isn't enough: a thing of another type, or a slot on another island, is no
    /// stand.
    /// </summary>
    private static bool IsStand(GameContent content, string id) => content.Islands.Exists(island =>
        MapTypeHelper.IsBaseMap(island.Source.Name)
            && island.Items.Exists(item => item.Id == id && item.ItemType == MapItemType.DecorationSlot));

    /// <summary>
    /// Takes "12" and "-3", but not "3.0", " 3" or a number too big for an int.
    /// </summary>
    private static bool IsWhole(string value) =>
        int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);

    /// <summary>Cells are told by the lowest corner of what stands there.</summary>
    private static string? Standing(GameContent content, TaskInfo task, string word)
    {
        // X and Y both lead here, but the cell is one, so it is looked up for Y only and reported
        // once. If X is no whole number, its own check has told that already, and there is no cell
        // to look for.
        if (word == X || !IsWhole(task.TaskParameters.GetParam(X))) return null;
        // An unknown island is left to the check of MAP_INDEX.
        if (content.Islands.Find(island => island.Source.Name == task.MapIndex()) is not { } island) return null;
        // An empty cell fails, and so does one that is covered but isn't the corner. If a thing of
        // 2 × 2 cells has its lowest corner on 4, 7, then 4, 7 passes and 5, 7 doesn't.
        return island.ItemAt(task.Cell())?.Rect.Position == task.Cell()
            ? null
            : $"nothing has its lowest corner on {task.Cell()} of \"{task.MapIndex()}\".";
    }

    private static string? FaultOfGoods(GameContent content, TaskInfo task, TaskType type, string value)
    {
        // Only digits are allowed, without a sign or blanks. The item must be known before its
        // category is read below.
        if (!int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var item) || !content.Goods.ContainsKey(item))
            return $"there is no item {value} in ResourceItems.";
        if (content.Goods[item].Category == ResourceItemCategory.Hidden) return $"the item {value} is \"Hidden\": players never see it.";
        var workshops = content.Table<ProductionBuildingInfoCollection>().GetRecipes();
        var beds = content.Table<FarmBuildingInfoCollection>().GetRecipes();
        // Lists what the type can count. Where the workshop or market isn't found, the item itself
        // stands in, so that the wrong name is reported by FaultOfNames alone and not a second
        // time as wrong goods. Feeding goes by what the animal eats, not by what it gives, and
        // crafting takes the crops of the beds too. Any other type takes every item that got this
        // far.
        var counted = type switch
        {
            TaskType.Plant => beds.Select(crop => crop.Product),
            TaskType.StartProduction => MadeIn(content, task.SubType()) ?? [item],
            TaskType.CompleteOrder => SoldAt(content, task.TaskParameters.GetParam(MERCHANT_TYPE)) ?? [item],
            TaskType.CraftResourceItem => workshops.Concat(beds).Select(recipe => recipe.Product),
            TaskType.FeedAnimal => content.Table<AnimalBuildingInfoCollection>().AnimalBuildings.SelectMany(house => house.Recipes)
                .Select(animal => animal.Ingredient),
            _ => [item],
        };
        return counted.Contains(item) ? null : $"{type} never counts the item {item}. It knows {string.Join(", ", counted.Distinct())}.";
    }

    /// <summary>None: there is no such workshop, which is told with its name.</summary>
    private static IEnumerable<int>? MadeIn(GameContent content, string workshop) => content.Table<ProductionBuildingInfoCollection>()
        .ProductionBuildingInfosByType.GetValueOrDefault(workshop)?.Recipes.Select(recipe => recipe.Product);

    /// <summary>The same for a market.</summary>
    private static IEnumerable<int>? SoldAt(GameContent content, string market) => content.Table<MerchantBuildingInfoCollection>()
        .MerchantBuildingInfosByType.GetValueOrDefault(market)?.MerchantOrderPoolGroups.SelectMany(group => group.OrderItemPools)
        .SelectMany(pool => pool.ResourceItems);

    private static string? FaultOfKind(TaskType type, string value)
    {
        // IsDefined compares a text with the names only, to the letter, so "farmBuilding" and a
        // number both fail. Thanks to that, Enum.Parse below can't throw.
        if (!Enum.IsDefined(typeof(MapItemType), value)) return $"\"{value}\" is no type of items. Mind capital letters.";
        if (TaskParameters.Clears(type) && Enum.Parse<MapItemType>(value).IsBuilding()) return $"nobody can clear a {value}.";
        // Two kinds count here, while KindOf has room for one per type, so this type has its own
        // test.
        if (type == TaskType.CraftInBuilding && value is not (nameof(MapItemType.ProductionBuilding) or nameof(MapItemType.FarmBuilding)))
            return $"{type} counts only what is made in a {MapItemType.ProductionBuilding} or a {MapItemType.FarmBuilding}.";
        // A type without an entry in KindOf takes any kind that got this far. LoadBarrel has one,
        // so with "TavernBuilding" it is told that only a CargoPortBuilding counts.
        return TaskParameters.KindOf.TryGetValue(type, out var kind) && value != kind.ToString()
            ? $"{type} counts only what is done with a {kind}."
            : null;
    }

    /// <summary>
    /// The parameter is a text that holds a JSON array of its own. Text that can't be read as a
    /// list of strings becomes an empty list, and FaultOfNames turns that into a mistake, so a
    /// typing error doesn't stop the whole check.
    /// </summary>
    private static IReadOnlyList<string> NamesIn(string list)
    {
        try
        {
            return JsonSerializer.Deserialize<string[]>(list) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <summary>Each of them stands somewhere, and all together are enough.</summary>
    private static string? FaultOfNames(GameContent content, TaskInfo task, TaskType type, IReadOnlyList<string> names)
    {
        // Only a parameter with several names can end up here, as the other callers pass exactly
        // one.
        if (names.Count == 0) return $"\"{MAP_ITEM_SUB_TYPE_MULTIPLE}\" must be a list of names, such as \"[\\\"WishingWell\\\"]\".";
        // Types such as BuyFarm or CompleteOrder have no MAP_ITEM_TYPE among their words, so their
        // kind must come from KindOf.
        var kind = TaskParameters.KindOf.TryGetValue(type, out var only) ? only : task.ItemType();
        // Farm beds are counted from the list of buildings, all others from the islands. The
        // result tells how many there are of each subtype.
        var there = (kind == MapItemType.FarmBuilding ? Beds(content) : Placed(content, task)).Where(item => item.Type == kind)
            .CountBy(item => item.Subtype).ToDictionary();
        // Every name must be there, even if the others alone would be enough. The sum below also
        // relies on it, as it reads each name without asking.
        if (names.FirstOrDefault(name => !there.ContainsKey(name)) is { } lost) return $"there is no {ItemKind.NameOf(kind, lost)}.";
        // A name written twice counts once: with 3 wishing wells on the islands, listing
        // "WishingWell" two times gives 3 and not 6, so a target of 4 is a fault. Where the type
        // doesn't count things, one is enough, however high the target.
        var (count, wanted) = (names.Distinct().Sum(name => there[name]), TaskParameters.CountsThings(type) ? task.Target : 1);
        return count >= wanted ? null : $"it wants {wanted} × {kind}-{string.Join(" or ", names)}, and {count} stand on the islands.";
    }

    /// <summary>They stand nowhere before somebody lays them.</summary>
    private static IEnumerable<MapItemTypeTuple> Beds(GameContent content) =>
        content.Buildings().Select(building => new MapItemTypeTuple(building.Kind, building.SubType));

    /// <summary>
    /// A task that names no map, such as ClearMapItem, may be done anywhere, so the things of all
    /// islands add up.
    /// </summary>
    private static IEnumerable<MapItemTypeTuple> Placed(GameContent content, TaskInfo task) => content.Islands
        .Where(island => !task.TaskParameters.HasParam(MAP_INDEX) || island.Source.Name == task.MapIndex())
        .SelectMany(island => island.Kinds);
}
