using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>Where the lesson takes place, and with what.</summary>
public static class TutorialPointHelper
{
    /// <summary>The setting that names the thing with which the lesson begins.</summary>
    public const string TUTORIAL_ITEM_DEFINITION_ID = "merge_tutorial_item_definition_id";

    /// <summary>Each is two settings, of which one ends in "_x" and one in "_y".</summary>
    public const string GENERATE_POINT = "merge_tutorial_generate_point";

    /// <inheritdoc cref="GENERATE_POINT"/>
    public const string FIRST_MERGE_POINT = "merge_tutorial_first_merge_point";

    /// <inheritdoc cref="GENERATE_POINT"/>
    public const string SECOND_MERGE_POINT = "merge_tutorial_second_merge_point";

    private const string TUTORIAL_ENABLED = "merge_tutorial_enabled";

    public static Point GetTutorialGeneratePoint() => GetPoint(GENERATE_POINT);
    public static Point GetTutorialFirstMergePoint() => GetPoint(FIRST_MERGE_POINT);
    public static Point GetTutorialSecondMergePoint() => GetPoint(SECOND_MERGE_POINT);
    public static int GetTutorialItemDefinitionId() => MergeHost.Configuration.GetIntVariable(TUTORIAL_ITEM_DEFINITION_ID);
    public static bool GetTutorialEnabled() => MergeHost.Configuration.GetIntVariable(TUTORIAL_ENABLED) == 1;

    private static Point GetPoint(string key) =>
        new(MergeHost.Configuration.GetIntVariable(key + "_x"), MergeHost.Configuration.GetIntVariable(key + "_y"));
}
