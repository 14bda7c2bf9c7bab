using System.Collections.Concurrent;

namespace BrindleCove.Framework.Backend.TestGroups;

public static class TestGroupExtensions
{
    private static readonly ConcurrentDictionary<TestGroup, string> Names = new();

    /// <summary>"AB" for a sum that has a name of its own, else the names with commas between them.</summary>
    public static string ToStringCached(this TestGroup group) => Names.GetOrAdd(group, static group => group.ToString());

    /// <summary>True when every bit of the flag is set.</summary>
    public static bool HasFlagFast(this TestGroup group, TestGroup flag) => (group & flag) == flag;
}
