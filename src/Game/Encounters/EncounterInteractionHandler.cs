/*
 * Decides what a tap on an encounter leads to. OnEnable subscribes to the touch signal, and the
 * handler then asks in turn whether the item is an encounter, can be reached, has its quest
 * requirement met and is already completed. The first obstacle answers the tap and ends it; the
 * popup opens when none is left.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Encounters.Popup;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Encounters;

/// <summary>Brings taps to encounters.</summary>
public interface IEncounterInteractionHandler
{
    void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal);
}

/// <inheritdoc cref="IEncounterInteractionHandler"/>
public sealed class EncounterInteractionHandler : Component, IEncounterInteractionHandler
{
    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;

    public void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal)
    {
        var definition = signal.MapItem.Definition;
        if (!definition.ItemType.IsEncounter()) return;
        // This comes before the checks, so an encounter that can't be helped yet still reacts to
        // the tap.
        signal.MapItem.OnClick();
        if (!_navigationManager.CanReach(definition))
        {
            _questRequirementSearcher.SayNotYet(definition, IQuestRequirementSearcher.KeepExploring);
            return;
        }

        // Asked after the way there: whoever is both out of reach and waiting for a quest gets the
        // message about exploring, not the quest hint.
        if (!_metaManager.IsMapItemQuestRequirementSatisfied(definition))
        {
            _questRequirementSearcher.HintQuestOf(definition);
            return;
        }

        var info = _encounterManager.GetEncounterInfo(definition.ItemSubType);
        var model = _encounterManager.GetOrCreateEncounterModel(definition);
        // A completed encounter may stay on the map and be tapped again. It is given its completed
        // look once more, visible at once, and no further turn is offered.
        if (_encounterManager.IsEncounterCompleted(model, info))
            _encounterManager.SetEncounterVisualState(definition, EncounterVisualStateConstants.COMPLETED, notify: true);
        else _popupManager.QueueOnce(new EncounterPopupData(signal.MapItem, info, model));
    }

    protected override void OnEnable() => Listen<MapItemTouchSuccessSignal>(OnMapItemTouchSuccess);
}
