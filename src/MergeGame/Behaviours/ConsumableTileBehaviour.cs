/*
 * Uses up a thing on a double tap, while a single tap only animates it. CollectItem empties the
 * element first and then tells the host, the board's subscribers and the save.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing that is used up by a double tap. What it gives is up to the host.</summary>
public sealed class ConsumableTileBehaviour(TileElement element) : FullTileBehaviour<ConsumableAnimatonController>(element)
{
    public override void OnClicked() => AnimatonController.AnimateClick();
    public override void OnDoubleClicked(TileElement tileElement) => CollectItem();

    public void CollectItem()
    {
        // Taken before Hide, since Definition reads the record that Hide removes.
        var (map, cell, definition) = (TileElement.TileMap, TileElement.Cell, Definition);
        BoardSounds.Play(BoardSounds.Eat);
        TileElement.Hide();
        map.NoteChange();
        MergeHost.Triggers.OnConsumableMergeItemConsumed(
            cell.Transform, definition.Id, MergeHost.Sprites.GetSprite(definition.TemplateName));
        // Subscribers get the element when it is already empty, so its SaveData is null here.
        map.TriggerDoubleClickAction(TileElement);
        MergeGameManager.Instance.SaveGame(false);
    }
}
