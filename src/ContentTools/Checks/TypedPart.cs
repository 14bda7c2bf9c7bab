using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.ContentTools.Checks;

/// <summary>A part of a row as its author wrote it, and the class that the game makes of it.</summary>
internal sealed record TypedPart(ContentRow Row, Type Class, JsonObject Json)
{
    /// <summary>All rows with everything in them that has fields.</summary>
    public static IEnumerable<TypedPart> AllIn(GameContent content)
    {
        ContentFormat.Options.MakeReadOnly(populateMissingResolver: true);
        return from row in content.Rows
               where ContentTables.Readers.ContainsKey(row.Table)
               let list = row.Json.Parent!
               from property in Describe(ContentTables.Readers[row.Table]).Properties
               where property.Name == list.GetPropertyName()
               from part in In(row, Describe(property.PropertyType).ElementType!, row.Json)
               select part;
    }

    /// <summary>Where it stands in its row, such as "Prizes[0].Type".</summary>
    public string PlaceOf(string field) => $"{Json.GetPath()[Row.Json.GetPath().Length..]}.{field}".TrimStart('.');

    private static IEnumerable<TypedPart> In(ContentRow row, Type type, JsonNode? node) => node switch
    {
        JsonObject part => Describe(type).Properties.SelectMany(field => In(row, field.PropertyType, part[field.Name]))
            .Prepend(new(row, type, part)),
        JsonArray list when Describe(type).ElementType is { } element => list.SelectMany(entry => In(row, element, entry)),
        _ => [],
    };

    private static JsonTypeInfo Describe(Type type) => ContentFormat.Options.GetTypeInfo(type);
}
