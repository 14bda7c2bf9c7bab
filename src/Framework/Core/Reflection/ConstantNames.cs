namespace BrindleCove.Framework.Core.Reflection;

/// <summary>What the code calls the numbers that stand in saves and content.</summary>
public static class ConstantNames
{
    /// <param name="numbers">A class that holds nothing but them, each with one name.</param>
    public static Dictionary<int, string> In(Type numbers) =>
        numbers.GetFields().ToDictionary(field => (int)field.GetRawConstantValue()!, field => field.Name);
}
