using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Reflection;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.ContentTools.Checks;

/// <summary>What a part of a row does in one of its fields.</summary>
/// <param name="Part">Where it stands.</param>
/// <param name="Name">Of the field in its part, or of a setting.</param>
/// <param name="Kind">The same for all that can be compared: "AnimalRecipe.TimeInSeconds" or "TaskInfo Plant.Target".</param>
internal sealed partial record FieldUse(TypedPart Part, string Name, string Kind)
{
    /// <summary>Left out, empty or false.</summary>
    public const string Nothing = "nothing";

    /// <summary>True, a text, or the name or number of something.</summary>
    public const string Something = "something";

    /// <summary>What stands in these fields decides what the others of the same part mean.</summary>
    private static readonly Dictionary<Type, string> Sorts = new[]
    {
        Field.Of((TaskInfo task) => task.Type),
        Field.Of((BuffInfo buff) => buff.BuffName),
        Field.Of((CutsceneCommandInfo command) => command.CommandName),
        Field.Of((MapItemInfo item) => item.Type),
    }.ToDictionary(field => field.Class, field => field.Name);

    private static readonly Dictionary<int, string> Goods = ConstantNames.In(typeof(ExchangeType));
    private static readonly Dictionary<int, string> Scores = ConstantNames.In(typeof(ScoreType));

    /// <summary>What stands there, or how many entries; null if <see cref="Word"/> tells it.</summary>
    public double? Number { get; private init; }

    public string Word { get; private init; } = Nothing;

    /// <summary>The number is that of entries, each of which may need a place in some window.</summary>
    public bool IsCount { get; private init; }

    public string Place => Part.Class == typeof(ConfigurationEntity) ? Name : Part.PlaceOf(Name);

    public static IEnumerable<FieldUse> AllIn(GameContent content)
    {
        var parts = TypedPart.AllIn(content).Where(part => !part.Class.IsAssignableTo(typeof(KeyValueParameters))).ToList();
        var classes = parts.ToDictionary(part => part.Json, part => part.Class);
        return parts.SelectMany(part => part.Class == typeof(ConfigurationEntity) ? OfSetting(part)
            : part.Class == typeof(ExchangeData) ? OfGoods(part, HolderOf(part, classes))
            : OfPart(part, HolderOf(part, classes)));
    }

    public Mistake Tell(string news) => Part.Class == typeof(ConfigurationEntity) ? new("settings", Name, news) : Part.Row.Wrong(news);

    /// <summary>Each setting is a kind of its own, with a value for each test group.</summary>
    private static IEnumerable<FieldUse> OfSetting(TypedPart setting) =>
        from value in setting.Json
        where value.Key != nameof(ConfigurationEntity.Name) && $"{value.Value}" != ""
        let name = $"{setting.Json[nameof(ConfigurationEntity.Name)]}"
        select new FieldUse(setting, name, name).Read($"{value.Value}");

    private static IEnumerable<FieldUse> OfGoods(TypedPart goods, string holder)
    {
        var (type, subType) = (goods.Json.Number("t"), goods.Json.Number("st"));
        var name = type == ExchangeType.Score ? Scores.GetValueOrDefault(subType) : Goods.GetValueOrDefault(type);
        return [new(goods, "st", holder) { Word = $"{name}" }, new(goods, "v", $"{holder} {name}") { Number = goods.Json.Number("v") }];
    }

    private static IEnumerable<FieldUse> OfPart(TypedPart part, string holder)
    {
        var sort = Sorts.GetValueOrDefault(part.Class);
        var alike = sort == null ? part.Class.Name : $"{part.Class.Name} {part.Json[sort]}";
        return from field in ContentFormat.Options.GetTypeInfo(part.Class).Properties
               where field.Set != null
               from use in field.Name == sort
                   ? [new(part, sort, holder == "" ? $"{part.Class.Name}.{sort}" : holder) { Word = $"{part.Json[sort]}" }]
                   : new FieldUse(part, field.Name, $"{alike}.{field.Name}").Read(part.Json[field.Name], field.PropertyType)
               select use;
    }

    private IEnumerable<FieldUse> Read(JsonNode? node, Type type) => node switch
    {
        null or JsonArray { Count: 0 } => [this],
        JsonObject when type.IsAssignableTo(typeof(KeyValueParameters)) =>
            ReadParameters(node.Deserialize<KeyValueParameters>(ContentFormat.Options)!),
        JsonObject when type == typeof(ExchangeData) || Sorts.ContainsKey(type) => [], // it tells of itself
        JsonArray list when ContentFormat.Options.GetTypeInfo(type).Kind == JsonTypeInfoKind.Enumerable =>
            [this with { Number = list.Count, IsCount = true }],
        JsonValue when type.IsEnum => [this with { Word = $"{node.Deserialize(type, ContentFormat.Options)}" }],
        JsonValue when type != typeof(string) => [Read($"{node}")],
        _ => [this with { Word = $"{node}" == "" ? Nothing : Something }],
    };

    private IEnumerable<FieldUse> ReadParameters(KeyValueParameters parameters)
    {
        var names = string.Join('+', parameters.Values.Keys.Order(StringComparer.Ordinal));
        return parameters.Values
            .Select(value => (this with { Name = $"{Name}.{value.Key}", Kind = $"{Kind}.{value.Key}" }).Read(value.Value))
            .Prepend(this with { Word = names == "" ? Nothing : names });
    }

    /// <summary>Numbers that name something aren't compared, nor those that go on with each new row.</summary>
    private FieldUse Read(string value) =>
        double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && !Names().IsMatch(Name)
            ? this with { Number = number }
            : this with { Word = value is "" or "0" or "false" ? Nothing : Something };

    /// <returns>The class and field in which a part stands; "" for a whole row.</returns>
    private static string HolderOf(TypedPart part, Dictionary<JsonObject, Type> classes)
    {
        var place = part.Json.Parent as JsonArray ?? (JsonNode)part.Json;
        return place.Parent is JsonObject holder && classes.TryGetValue(holder, out var type)
            ? $"{type.Name}.{place.GetPropertyName()}" : "";
    }

    [GeneratedRegex("(I[dD]|Key|Type|Item|Date|Order|Index|Priority|Explains|TierNo|Stage|Product|Ingredient|[XYZ]|_[xy])$|Quest|Level")]
    private static partial Regex Names();
}
