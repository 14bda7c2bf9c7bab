using System.Globalization;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Tasks;
using static BrindleCove.Game.Common.Deeds.TaskParameterConstants;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every task can be done: it is written as the game counts it, and what it speaks of exists.</summary>
public sealed class TaskRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var all = content.Story.Select(quest => (Table: "StoryQuests", Quest: (BaseQuestInfo)quest))
            .Concat(content.SideQuests.Select(quest => ("MapSideQuests", quest)))
            .Concat(content.LiveQuests).Concat(content.Table<InvitationCollection>("Invitations").Invitations
                .Where(invitation => invitation.Task != null)
                .Select(invitation => (
                    "Invitations", new BaseQuestInfo { MapIndex = MapTypeHelper.BaseMapIndex, Tasks = [invitation.Task!] })));
        foreach (var (table, quest) in all)
        {
            if (quest.Tasks.Select(task => task.TaskId).Distinct().Count() < quest.Tasks.Count)
                yield return Mistake.InTable(table, $"QuestId {quest.QuestId}",
                    "two tasks have one \"TaskId\", and saves know them by it.");
            foreach (var task in quest.Tasks)
                foreach (var cure in Faults(content, quest, task))
                    yield return Mistake.InTable(table, $"QuestId {quest.QuestId}, TaskId {task.TaskId}", cure);
        }
    }

    private static IEnumerable<string> Faults(GameContent content, BaseQuestInfo quest, TaskInfo task)
    {
        if (!Enum.TryParse<TaskType>(task.Type, out var type) || !TaskParameters.Of.TryGetValue(type, out var words))
            return [$"\"{task.Type}\" is no type of task that ever counts. Known are {string.Join(", ", TaskParameters.Of.Keys)}."];
        if (type == TaskType.HelpClanmate) return [$"{type} belongs on the board of a club. Many players have switched clubs off."];
        var named = task.TaskParameters.Values.Keys.Where(word => word != TaskParameters.Optional.GetValueOrDefault(type));
        if (!named.Order(StringComparer.Ordinal).SequenceEqual(words.Order(StringComparer.Ordinal)))
            return [$"{type} takes exactly these parameters: {(words.Length == 0 ? "none" : string.Join(", ", words))}."];
        if (MapTypeHelper.IsExpeditionMap(quest.MapIndex) && !TaskParameters.OnExpeditions.Contains(type))
            return [$"{type} belongs on the home island. Expeditions ask for {string.Join(", ", TaskParameters.OnExpeditions)}."];
        var faults = task.TaskParameters.Values.Select(word => FaultOf(content, quest, task, word.Key, word.Value));
        return [.. Targets(task, type), .. faults.OfType<string>()];
    }

    private static IEnumerable<string> Targets(TaskInfo task, TaskType type)
    {
        if (task.Target < 1) yield return "\"Target\" must be above 0.";
        else if (task.Target > 1 && TaskParameters.CountsOnce(type))
            yield return $"\"Target\" must be 1, for {type} is reported more than once.";
    }

    private static string? FaultOf(GameContent content, BaseQuestInfo quest, TaskInfo task, string word, string value) => word switch
    {
        MAP_INDEX => content.HasMap(value) ? null : $"there is no island \"{value}\".",
        X or Y => IsWhole(value) ? Standing(content, task, word) : $"\"{word}\" must be a whole number.",
        MAP_ITEM_TYPE => Enum.IsDefined(typeof(MapItemType), value) ? null : $"\"{value}\" is no type of items. Mind capital letters.",
        MAP_ITEM_SUB_TYPE => Placed(content, quest, task, value),
        RESOURCE_ITEM_TYPE =>
            int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var item) && content.Goods.ContainsKey(item)
            ? null
            : $"there is no item {value} in ResourceItems.",
        MERCHANT_TYPE => content.Buildings().Exists(building => building.SubType == value)
            ? null
            : $"there is no market \"{value}\" in MerchantBuildings.",
        ANIMAL_TYPE => content.RowsOf("AnimalBuildings").SelectMany(row => row.Parts()).Any(part => (string?)part["AnimalType"] == value)
            ? null
            : $"no recipe in AnimalBuildings has the animal \"{value}\".",
        DECORATION_ITEM_TYPE => content.RowsOf("DecorationItems").Any(row => row.Json["Type"]?.ToString() == value)
            ? null
            : $"there is no decoration {value} in DecorationItems.",
        DECORATION_SLOT_ID => content.HasItem(value) ? null : $"no island has the item \"{value}\".",
        _ => null,
    };

    private static bool IsWhole(string value) =>
        int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _);

    /// <summary>Cells are told by the lowest corner of what stands there.</summary>
    private static string? Standing(GameContent content, TaskInfo task, string word)
    {
        if (word == X || !IsWhole(task.TaskParameters.GetParam(X))) return null;
        if (content.Islands.Find(island => island.Source.Name == task.MapIndex()) is not { } island) return null;
        return island.ItemAt(task.Cell())?.Rect.Position == task.Cell()
            ? null
            : $"nothing has its lowest corner on {task.Cell()} of \"{task.MapIndex()}\".";
    }

    private static string? Placed(GameContent content, BaseQuestInfo quest, TaskInfo task, string subType)
    {
        if (!task.TaskParameters.HasParam(MAP_ITEM_TYPE)) return null;
        var type = task.TaskParameters.GetParam(MAP_ITEM_TYPE);
        var islands = content.Islands.Where(island => !task.TaskParameters.HasParam(MAP_INDEX) || island.Source.Name == task.MapIndex());
        var count = islands.SelectMany(island => island.Kinds).Count(kind => kind.Type.ToString() == type && kind.Subtype == subType);
        var wanted = TaskParameters.CountsThings(Enum.Parse<TaskType>(task.Type)) ? task.Target : 1;
        return count >= wanted ? null : $"quest {quest.QuestId} wants {wanted} × {type}-{subType}, and {count} stand on the islands.";
    }
}
