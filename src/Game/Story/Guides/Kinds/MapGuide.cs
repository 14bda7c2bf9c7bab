using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to something on the active map. What lies open is pointed at; through the fog a path leads there.</summary>
public abstract class MapGuide : Guide
{
    [Inject] protected readonly GuidePath Path = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    protected override void OnEnded() => Path.Reset();

    protected MapItem? ItemAt(Vector2I cell) => _mapLoadManager.ItemAt(cell);

    /// <summary>It lies open, and somebody gets there. Otherwise a way must be cleared first.</summary>
    protected bool IsSeen(Vector2I cell) =>
        _cloudManager.IsClearPosition(cell) && (ItemAt(cell) is not { } item || _navigationManager.CanReach(item.Definition));

    protected bool CanBeTouched(MapItem item) => item.IsValidObj() && !_mapInteractionManager.IsMapItemLocked(item);

    /// <summary>False if it isn't there or can't be touched.</summary>
    protected bool ShowSeen(MapItem? item, List<MapItem> visibleItems)
    {
        if (item == null || !CanBeTouched(item)) return false;
        var type = item.Definition.ItemType;
        if (type.IsBuilding() || type.IsEncounter() || type.IsDecorationSlot()) Pictures.SetWorldArrow(item.GetUIAnchorPosition(), item);
        else
        {
            SignalBus.Fire(new MapItemShowUISignal(item, visibleItems));
            Pictures.LookAt(item);
        }

        return true;
    }

    /// <summary>Nothing can be done there now, as while somebody is at work. Whoever has asked for it sees at least where it is.</summary>
    protected void GiveUp(MapItem? item)
    {
        if (item.Alive() is { } busy) Pictures.LookAt(busy);
        CancelGuide();
    }

    /// <summary>The way is open: now the goal itself is pointed at.</summary>
    protected void ShowAgain()
    {
        TryUnsubscribeSignals();
        Show();
    }

    /// <param name="isTarget">The player taps what the guide leads to.</param>
    protected void ListenToTouches(Func<MapItem, bool> isTarget)
    {
        ListenSoon(() => Listen<HudTouchUpSignal>(CancelGuide)); // the finger may still rest on the button of the hint
        Listen<GroundTouchSuccessSignal>(CancelGuide);
        Listen<ExpeditionChangeStartedSignal>(CancelGuide);
        Listen<MapUnloadingStartedSignal>(CancelGuide); // without a journey
        Listen<ProductionCollectUIPressedSignal>(CancelGuide);
        Listen<MapItemTouchSuccessSignal>(signal => OnTouched(signal.MapItem));
        Listen<BasicMapItemUIClickedSignal>(signal => OnTouched(signal.MapItem));
        Listen<MapItemHoldSuccessSignal>(signal =>
        {
            if (signal.MapItem.Definition.ItemType.IsHeldInPlace()) OnTouched(signal.MapItem); // no touch follows
        });
        Listen<RestorationFinishedSignal>(signal =>
        {
            if (Path.IsFirstMapItemOnPath(signal.MapItemDefinition)) CancelGuide(); // or the arrow would go on calling there
        });

        void OnTouched(MapItem item)
        {
            if (!isTarget(item))
            {
                if (!Path.IsFirstMapItemOnPath(item.Definition)) CancelGuide(); // else they clear the way
            }
            else if (IsSeen(item.Definition.Rect.Position)) Complete(); // else they still need to know where to begin
        }
    }
}
