using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>What an element can do, by what lies in it. It ends when something else lies there, and when a lock or bubble opens.</summary>
public abstract class BaseTileBehaviour(TileElement element)
{
    protected bool isInteractionEnabled { get; set; } = true;
    protected TileElement TileElement => element;

    /// <summary>Shows the thing and takes up its timer.</summary>
    public virtual void Initialize() { }

    /// <summary>Its view goes. The thing itself may only be out of sight, because the board closes.</summary>
    public virtual void Destroy() { }

    /// <summary>Another one takes over: the thing is gone for good, or its lock or bubble opens. Nothing of this one may stay.</summary>
    public virtual void Leave() { }

    public virtual void OnSetData() { }
    public virtual void OnClicked() { }
    public virtual void OnDoubleClicked(TileElement tileElement) { }

    /// <summary>It is held or flies: it is drawn over the others.</summary>
    public virtual void Focus() { }
    public virtual void Unfocus() { }

    public virtual bool CanMove() => false;
    public virtual bool CanSwap() => IsInteractionEnabled();
    public virtual bool IsInteractionEnabled() => isInteractionEnabled;

    /// <summary>Whether the other may be dropped here and become one with this.</summary>
    public virtual bool CanMerge(TileElement tileToMerge) => false;
    public virtual bool CanEvolve() => false;
    public virtual void Merge(TileElement tileToMerge) { }

    /// <summary>Both change places. The other may be empty.</summary>
    public virtual void Swap(TileElement tileToSwap)
    {
        var (mine, other) = (element.Cell, tileToSwap.Cell);
        Put(element, other);
        Put(tileToSwap, mine);
        element.TileMap.NoteChange();
        element.MoveBackToParent();
        tileToSwap.MoveBackToParent();
    }

    /// <summary>Flies to its cell from where it was made.</summary>
    public virtual void TweenTo(Transform? source, Action? onComplete = null) { }
    public virtual ITileAnimationController? GetAnimator() => null;

    private static void Put(TileElement element, TileCell cell)
    {
        cell.Item = element;
        element.Cell = cell;
        element.SaveData?.Position = cell.Position;
        element.Transform.SetParent(cell.Transform);
    }
}

/// <summary>Nothing lies here.</summary>
public sealed class EmptyTileBehaviour(TileElement element) : BaseTileBehaviour(element);
