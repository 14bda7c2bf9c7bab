using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Live.Islands;

public enum EventVisualState
{
    Invisible = 0,
    EventActive = 1,
    EventLockedByLevel = 2,
    EventUpcoming = 3,
}

/// <summary>What there is to be seen of an island.</summary>
/// <param name="State">Never invisible.</param>
/// <param name="Island">That island.</param>
/// <param name="Until">When it leaves, or comes; 0 for the one that waits for the player's level.</param>
/// <param name="Label">Its name, or for the one that waits for the player's level that it comes later.</param>
/// <param name="Remark">Why one can't go there; empty if one can.</param>
public sealed record IslandInSight(EventVisualState State, EventInfo Island, long Until, string Label, string Remark)
{
    public void SetIcon(ThumbnailProvider thumbnails, Image image) => thumbnails.SetEventIsland(image, Island.ThumbnailName);
}

/// <summary>Looks out for the island that the player sees on the screen's edge and on the sea chart.</summary>
public sealed class EventOutlook
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// None while the next one is far, and below a certain level. Whoever plays one keeps it, whatever happens to that level.
    /// </summary>
    public IslandInSight? Find()
    {
        if (!_mapEventManager.MapEventAllowed) return null;
        if (_mapEventManager.GetCurrentEventInfo() is { } island)
            return new(EventVisualState.EventActive, island, _mapEventManager.GetInitialEvent()!.EndDate, NameOf(island), "");
        if (!IsOpenFrom(EventKeys.MinLevel(_configurationManager))) return null;
        if (_mapEventManager.GetOngoingStarterEvent() is { } ongoing && !IsOpenFrom(_mapEventManager.GetEventUnlockLevel(ongoing)))
            return new(EventVisualState.EventLockedByLevel, ongoing, 0, TellLevel("event.area.label.unlockLevel", ongoing),
                TellLevel("event.area.notif.levelLocked", ongoing));
        if (_mapEventManager.GetNextStarterEvent() is not { } next || next.StartDate - _eventInfoManager.Now() >= SecondsAhead)
            return null;
        return new(
            EventVisualState.EventUpcoming, next, next.StartDate, NameOf(next),
            $"{NameOf(next)}: {_localizationManager.GetLocalizedString("event.area.notif.notStarted")}");
    }

    private bool IsOpenFrom(int level) => _keptDoors.IsOpen(LiveDoor.Islands, level);
    private int SecondsAhead => LiveCalendar.Day * EventKeys.DaysAhead(_configurationManager);
    private string NameOf(EventInfo island) => _localizationManager.GetLocalizedString(island.TranslationKey);

    private string TellLevel(string key, EventInfo island) =>
        _localizationManager.GetLocalizedString(key, "level", _mapEventManager.GetEventUnlockLevel(island)
            .ToString(CultureInfo.InvariantCulture));
}
