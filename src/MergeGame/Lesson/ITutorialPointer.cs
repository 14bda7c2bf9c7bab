using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>The hand of the lesson, which the host draws. The lesson itself locks the rest of the board.</summary>
public interface ITutorialPointer
{
    void PointAt(SceneObject target);

    /// <summary>Shows a thing being drawn from one cell to the other, again and again.</summary>
    void ShowMove(TileCell source, TileCell destination);
    void Hide();
}
