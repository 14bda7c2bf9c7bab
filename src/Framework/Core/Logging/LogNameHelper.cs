using System.Globalization;
using System.Reflection;

namespace BrindleCove.Framework.Core.Logging;

/// <summary>Turns ids back into names for those who read logs.</summary>
public static class LogNameHelper
{
    private const string Undefined = "UNDEFINED";

    private static readonly Dictionary<int, string> LogReasons = NameReasons();

    /// <summary>The name, "UNDEFINED" for an id that two names share, or the number where neither the game nor a reason has it.</summary>
    public static string GetName(int actionId) =>
        LogReasons.GetValueOrDefault(actionId) ?? actionId.ToString(CultureInfo.InvariantCulture);

    private static Dictionary<int, string> NameReasons()
    {
        var names = new Dictionary<int, string>();
        foreach (var (reason, id) in LogCommonCodes.VelReasonCodes) Add(id, reason.ToString());
        foreach (var constant in typeof(LogConstants).GetFields(BindingFlags.Public | BindingFlags.Static))
            Add((int)constant.GetRawConstantValue()!, constant.Name);
        return names;

        void Add(int id, string name)
        {
            if (!names.TryAdd(id, name)) names[id] = Undefined;
        }
    }
}
