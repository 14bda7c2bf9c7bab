/*
 * Reads the lesson's switch, its cells and its item from the host's configuration. Nothing is kept
 * here: each call asks again, so MergeGameTutorialManager reads the two merge cells once in
 * CheckBoardState and once more when it builds its steps. A cell is made of two settings, one for
 * each axis, which GetPoint puts together.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>Where the lesson takes place, and with what.</summary>
public static class TutorialPointHelper
{
    /// <summary>The setting that names the thing with which the lesson begins.</summary>
    public const string TUTORIAL_ITEM_DEFINITION_ID = "merge_tutorial_item_definition_id";

    public const string TUTORIAL_GENERATE_POINT_X_KEY = "merge_tutorial_generate_point_x";
    public const string TUTORIAL_GENERATE_POINT_Y_KEY = "merge_tutorial_generate_point_y";
    public const string TUTORIAL_FIRST_MERGE_POINT_X_KEY = "merge_tutorial_first_merge_point_x";
    public const string TUTORIAL_FIRST_MERGE_POINT_Y_KEY = "merge_tutorial_first_merge_point_y";
    public const string TUTORIAL_SECOND_MERGE_POINT_X_KEY = "merge_tutorial_second_merge_point_x";
    public const string TUTORIAL_SECOND_MERGE_POINT_Y_KEY = "merge_tutorial_second_merge_point_y";

    private const string TUTORIAL_ENABLED = "merge_tutorial_enabled";

    public static Point GetTutorialGeneratePoint() =>
        GetPoint(TUTORIAL_GENERATE_POINT_X_KEY, TUTORIAL_GENERATE_POINT_Y_KEY);

    public static Point GetTutorialFirstMergePoint() =>
        GetPoint(TUTORIAL_FIRST_MERGE_POINT_X_KEY, TUTORIAL_FIRST_MERGE_POINT_Y_KEY);

    public static Point GetTutorialSecondMergePoint() =>
        GetPoint(TUTORIAL_SECOND_MERGE_POINT_X_KEY, TUTORIAL_SECOND_MERGE_POINT_Y_KEY);

    public static int GetTutorialItemDefinitionId() => MergeHost.Configuration.GetIntVariable(TUTORIAL_ITEM_DEFINITION_ID);
    /// <summary>
    /// Only 1 turns the lesson on; 0, 2 or -1 leave it off.
    /// </summary>
    public static bool GetTutorialEnabled() => MergeHost.Configuration.GetIntVariable(TUTORIAL_ENABLED) == 1;

    /// <summary>
    /// The X key goes first: with 3 under it and 5 under the Y key, the cell is (3, 5). Swapped
    /// keys would still compile and give another cell.
    /// </summary>
    private static Point GetPoint(string key1, string key2) =>
        new(MergeHost.Configuration.GetIntVariable(key1), MergeHost.Configuration.GetIntVariable(key2));
}
