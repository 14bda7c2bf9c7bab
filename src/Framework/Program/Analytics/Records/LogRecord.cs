using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>
/// A log record as the analytics backend reads it: one JSON object, members in the order in which they are declared,
/// those without a value left out.
/// </summary>
public abstract class LogRecord
{
    private static readonly JsonSerializerOptions Options =
        new(JsonSupport.Options) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    public string ToJson() => JsonSerializer.Serialize(this, GetType(), Options);

    /// <summary>One line per member, for those who look for a fault.</summary>
    public override string ToString()
    {
        var text = new StringBuilder($"class {GetType().Name} {{\n");
        var members = GetType().GetProperties().Where(member => IsInText(member.Name)).ToList();
        // The two stand the other way round than in the JSON.
        var address = members.FindIndex(member => member.Name == nameof(AccessLog.clientIp));
        if (address >= 0) (members[address], members[address + 1]) = (members[address + 1], members[address]);
        foreach (var member in members) text.Append($"  {member.Name}: {member.GetValue(this)}\n");
        return text.Append("}\n").ToString();
    }

    private protected virtual bool IsInText(string member) => true;
}
