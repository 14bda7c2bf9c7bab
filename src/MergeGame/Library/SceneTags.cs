/*
 * Holds the tag that both singleton base classes give their objects.
 */
namespace BrindleCove.MergeGame.Library;

internal static class SceneTags
{
    public const string Manager = "Manager";
}
