/*
 * Adds to the common behaviour of things only a tap animation and OnAcceptClicked, which empties
 * the element.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing to merge.</summary>
public sealed class NormalTileBehaviour(TileElement element) : FullTileBehaviour<NormalAnimatonController>(element)
{
    public override void OnClicked() => AnimatonController.AnimateClick();
    public void OnAcceptClicked() => TileElement.Hide();
}
