namespace BrindleCove.Framework.Backend.TestGroups;

public interface ITestGroupProvider
{
    /// <param name="keyPrefix">Names the test.</param>
    TestGroup GetTestGroup(string keyPrefix);
}
