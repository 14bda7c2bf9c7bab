using System.Globalization;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Timers;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>One timer for each recipe that was begun. Those of other islands run on and are heard when the player is there.</summary>
internal sealed class ProductionTimers : ITimerSubscriber
{
    private const string TIMER_GROUP_BASE_NAME = "ProductionManager-Map";
    private const char TIMER_KEY_SEPARATOR = ';';

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private string? _boundTimerGroup;

    /// <summary>The map, the id of the workshop and that of its place.</summary>
    public Action<string, string, int>? Finished { get; set; }

    public float GetRemainingTime(ProductionModel model, ProductionSlotModel slot) => _timerManager.GetSecondsToFinish(IdentifierOf(model, slot));
    public bool IsRunning(ProductionModel model, ProductionSlotModel slot) => _timerManager.IsTimerExist(IdentifierOf(model, slot));
    public void Delete(ProductionModel model, ProductionSlotModel slot) => _timerManager.DeleteTimer(IdentifierOf(model, slot));

    /// <summary>Also ends the one that runs for this place.</summary>
    public void Start(ProductionModel model, ProductionSlotModel slot, float seconds)
    {
        Delete(model, slot);
        _timerManager.StartTimer(this, IdentifierOf(model, slot), seconds, isRepeating: false);
    }

    public void Bind()
    {
        Unbind();
        _boundTimerGroup = TIMER_GROUP_BASE_NAME + _mapLoadManager.GetActiveMapIndex();
        _timerManager.BindAllUnboundedTimers(this, _boundTimerGroup);
    }

    public void Unbind()
    {
        if (_boundTimerGroup != null) _timerManager.UnbindGroup(_boundTimerGroup);
        _boundTimerGroup = null;
    }

    public void DeleteOfMap(string mapIndex)
    {
        // Only timers with an owner can be deleted by group.
        _timerManager.BindAllUnboundedTimers(new Nobody(), TIMER_GROUP_BASE_NAME + mapIndex);
        _timerManager.DeleteGroup(TIMER_GROUP_BASE_NAME + mapIndex);
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        var key = identifier.KeyName.Split(TIMER_KEY_SEPARATOR);
        Finished?.Invoke(identifier.GroupName[TIMER_GROUP_BASE_NAME.Length..], key[0], int.Parse(key[3], CultureInfo.InvariantCulture));
    }

    private static TimerIdentifier IdentifierOf(ProductionModel model, ProductionSlotModel slot) => new(
        TIMER_GROUP_BASE_NAME + model.MapIndex,
        string.Join(TIMER_KEY_SEPARATOR, model.MapItemDefinitionId, nameof(MapItemType.ProductionBuilding), model.ProductionBuildingType, slot.Id));

    private sealed class Nobody : ITimerSubscriber
    {
        public void TimerFinished(TimerIdentifier identifier, int callTimes) { }
    }
}
