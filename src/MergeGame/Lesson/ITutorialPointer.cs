using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>The hand of the lesson, which the host draws. Nothing but what it points at can be touched meanwhile.</summary>
public interface ITutorialPointer
{
    void PointAt(SceneObject target);

    /// <summary>Shows a thing being drawn from one cell to the other, again and again.</summary>
    void ShowMove(TileCell source, TileCell destination);
    void Hide();
}
