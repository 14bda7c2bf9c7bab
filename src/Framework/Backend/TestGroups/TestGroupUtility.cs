namespace BrindleCove.Framework.Backend.TestGroups;

public static class TestGroupUtility
{
    /// <summary>Reads a group's name, in capitals or not. One that can't be read leaves a line in the console.</summary>
    public static TestGroup FromString(string group, TestGroup defaultValue)
    {
        if (Enum.TryParse<TestGroup>(group, ignoreCase: true, out var value)) return value;
        App.Log(LogKind.Error, "Test group parse error: " + group);
        return defaultValue;
    }
}
