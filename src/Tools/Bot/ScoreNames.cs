using System.Globalization;
using System.Reflection;
using BrindleCove.Framework.Data;

namespace BrindleCove.Tools.Bot;

/// <summary>What the code calls each kind of score.</summary>
internal static class ScoreNames
{
    private static readonly Dictionary<int, string> Names = typeof(ScoreType).GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(field => Convert.ToInt32(field.GetRawConstantValue(), CultureInfo.InvariantCulture), field => field.Name);

    /// <summary>Empty if it has none.</summary>
    public static string Of(int scoreType) => Names.GetValueOrDefault(scoreType, "");
}
