namespace BrindleCove.Framework.Content.RemoteValues;

public static class ABTestConstants
{
    /// <summary>Ends the key of the remote value that names the player's group in a test; the test's own key comes before it.</summary>
    public const string ABTestGroupKeySuffix = "_test_group";

    public static string GroupKeyOf(string test) => test + ABTestGroupKeySuffix;
}
