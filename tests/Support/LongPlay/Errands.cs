using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Moments;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Support.LongPlay;

/// <summary>Does what the story asks for: clears the way to it, mends ruins and sails.</summary>
internal sealed class Errands(TestGame game, ClearingByHand clearing)
{
    /// <summary>False: nothing can be done for any quest just now.</summary>
    public bool TryAny()
    {
        var story = game.Get<IStoryQuestManager>();
        return story.GetActiveQuests().SelectMany(quest => quest.TaskModels).Where(task => !task.IsProgressComplete())
            .Any(task => story.GetTaskHandler(task.TaskInfo.Type) is { IsReady: true } handler && Try(task, handler));
    }

    /// <summary>Brings what workshops would have made for the ruins of a quest. False: nothing was missing.</summary>
    public bool BringGoods(StoryQuestModel quest)
    {
        var (inventory, brought) = (game.Get<InventoryManager>(), false);
        foreach (var task in quest.TaskModels.Where(task => !task.IsProgressComplete()))
        {
            if (game.Get<IStoryQuestManager>().GetTaskHandler(task.TaskInfo.Type) is not IMapCellHintableTask handler || handler.GetHintableMapCell(task) is not { } target) continue;
            foreach (var price in RuinAt(target.CellPos) is { } ruin ? game.Get<IRestorationManager>().GetRestorationRequirement(ruin.Definition) ?? [] : [])
            {
                if (inventory.GetValue(price.Type, price.SubType) >= price.Value) continue;
                inventory.SetValue(price.Type, price.SubType, price.Value);
                brought = true;
            }
        }

        return brought;
    }

    private bool Try(QuestTaskModel task, ITaskHandler handler)
    {
        if (handler.TaskType == TaskType.GoToExpedition) return Sail(task.TaskInfo.TaskParameters.GetParam(TaskParameterConstants.MAP_INDEX));
        if (handler is not IMapCellHintableTask hintable || hintable.GetHintableMapCell(task) is not { } target) return false;
        if (target.MapIndex != game.Get<MapLoadManager>().GetActiveMapIndex()) return Sail(target.MapIndex);
        return Mend(target.CellPos) || clearing.TryNearest(target.CellPos);
    }

    private bool Sail(string map)
    {
        var (journey, here) = (game.Get<IExpeditionManager>(), game.Get<MapLoadManager>().GetActiveMapIndex());
        // From the first island a scene takes everybody home.
        if (here == map || MapTypeHelper.IsTutorialMap(here) || journey.GetExpeditionState(map) is not (ExpeditionState.Activated or ExpeditionState.Playing)) return false;
        journey.StartChangeExpedition(map);
        game.Seconds(1);
        if (!journey.IsChangingExpedition()) return false;
        while (journey.IsChangingExpedition())
        {
            game.Seconds(1);
            game.Loop.Finger.Tap(Screen.Size * 0.5f); // the name of the island stays until then
        }

        return true;
    }

    private bool Mend(Vector2I cell)
    {
        var ruins = game.Get<IRestorationManager>();
        if (RuinAt(cell) is not { } ruin) return false;
        if (ruins.GetRestorationRequirement(ruin.Definition)?.All(price => game.Get<InventoryManager>().GetValue(price.Type, price.SubType) >= price.Value) != true)
            return false;
        game.Get<PopupManager>().Show(new RestorationPopupData(ruin));
        game.Seconds(1);
        if (!game.IsShown(nameof(RestorationPopup))) return false;
        game.TapIn(nameof(RestorationPopup), "RestoreButton");
        game.Seconds(3);
        return true;
    }

    private MapItem? RuinAt(Vector2I cell)
    {
        var ruins = game.Get<IRestorationManager>();
        return game.Get<MapLoadManager>().GetActiveMap()?.MapItemsController.GetMapItemAtCell(cell) is { } item
            && ruins.IsRestorableMapItem(item.Definition) && !ruins.IsRestorationFinished(item.Definition)
            ? item
            : null;
    }
}
