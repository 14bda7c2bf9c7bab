using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Play;

/// <summary>Can be made deaf to fingers.</summary>
public interface IInteractionSubscriber
{
    void DeactivateAllButOne(IReadOnlyList<TileElement> tileElements);
    void Deactivate();
    void Activate();
}
