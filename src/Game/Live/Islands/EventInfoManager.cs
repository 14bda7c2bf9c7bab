using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Islands;

/// <summary>Knows the islands of the calendar, each with the dates of the turn that runs or comes next.</summary>
public sealed class EventInfoManager : Manager
{
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private readonly Dictionary<(string Name, long Start), EventInfo> _known = [];
    private EventInfoCollection _content = new();
    private EventInfoCollection _made = new();
    private long _madeFrom;
    private long _madeUntil;
    private float _mileStoneEnergyRewardMultiplier = 1;
    private FilteredRewardTrackData? _filteredRewardTrackData;

    /// <summary>Whoever follows the schedule sets it, so that nothing comes back with the clock.</summary>
    public Func<long> Now { get; set; } = Timestamp.GetServerTimeInSeconds;

    public override IReadOnlyList<IService?> GetDependencies() => [_remoteConfig];

    /// <summary>False if their table can't be read.</summary>
    public bool HasEvents => _content.MapEvents.Count > 0;

    public EventInfoCollection GetEventInfoCollection()
    {
        var now = Now();
        if (now >= _madeUntil || now < _madeFrom) Make(now);
        return _made;
    }

    public List<EventInfo> GetAllEvents() => GetEventInfoCollection().MapEvents;
    public EventInfo? GetEventInfo(string templateName) => GetEventInfosByTemplateName().GetValueOrDefault(templateName);
    public IReadOnlyDictionary<string, EventInfo> GetEventInfosByTemplateName() => GetEventInfoCollection().EventInfosByTemplateName;

    /// <summary>
    /// An event as it was when it began at that time. One that never did, since the calendar was another, is as it is now. None if the
    /// content no longer has it.
    /// </summary>
    public EventInfo? GetEventInfo(string templateName, long start)
    {
        var latest = GetEventInfo(templateName);
        if (latest?.StartDate == start) return latest;
        if (_known.TryGetValue((templateName, start), out var old)) return old;
        if (IslandTurns.Find(_content, templateName, start) is not { } found) return latest;
        _known.Add((templateName, start), found);
        return found;
    }

    public EventInfo? GetOngoingStarterEvent()
    {
        var now = Now();
        return GetEventInfoCollection().GetStarters().FirstOrDefault(island => island.StartDate <= now && now < island.EndDate);
    }

    public EventInfo? GetNextStarterEvent()
    {
        var now = Now();
        return GetEventInfoCollection().GetStarters().Where(island => island.StartDate > now).MinBy(island => island.StartDate);
    }

    public List<RewardTrackTarget> GetBaseRewardTrack(EventInfo island) => island.RewardTrack;

    /// <summary>With as much energy as players are to find at the moment.</summary>
    public IReadOnlyList<RewardTrackTarget> GetFilteredRewardTrack(EventInfo island)
    {
        if (_filteredRewardTrackData?.Island != island) SetFilteredRewardTrack(island);
        return _filteredRewardTrackData!.RewardTrack;
    }

    /// <summary>Up to 10 it stays. Above that it becomes the next round number, also if it is round already.</summary>
    public static int RoundExchangeValue(int amount) => amount switch
    {
        <= 10 => amount,
        <= 100 => amount + 10 - (amount % 10),
        <= 1000 => amount + 50 - (amount % 50),
        _ => amount + 100 - (amount % 100),
    };

    /// <summary>Staff play an event at another time. Its turn of the calendar is back as soon as that is over.</summary>
    public void SetDates(EventInfo island, long start, long end)
    {
        (island.StartDate, island.EndDate) = (start, end);
        _known[(island.TemplateName, start)] = island;
        _madeUntil = Math.Min(_madeUntil, end);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<EventInfoCollection>(collection => _content = collection);

    protected override IEnumerator InitializeManager()
    {
        _mileStoneEnergyRewardMultiplier = (float)_remoteConfig.GetDouble("event_milestone_energy_reward_multiplier", 1);
        SetManagerReady();
        yield break;
    }

    /// <summary>They hold until one of them ends. An event that runs on stays the same object: quests and windows hold it.</summary>
    private void Make(long now)
    {
        _made = IslandTurns.Make(_content, now, Recall);
        _madeFrom = now;
        _madeUntil = _made.MapEvents.Select(island => island.EndDate).Where(end => end > now).DefaultIfEmpty(now + 1).Min();

        EventInfo Recall(EventInfo island)
        {
            var key = (island.TemplateName, island.StartDate);
            if (_known.TryGetValue(key, out var known) && !IsLentAndOver(known, key.StartDate)) return known;
            return _known[key] = island;
        }

        bool IsLentAndOver(EventInfo known, long turn) => known.StartDate != turn && known.EndDate <= now;
    }

    private void SetFilteredRewardTrack(EventInfo island) =>
        _filteredRewardTrackData = new(island, island.RewardTrack.ConvertAll(Filter));

    private RewardTrackTarget Filter(RewardTrackTarget gift) =>
        new() { Id = gift.Id, Target = gift.Target, Rewards = gift.Rewards.ConvertAll(Filter) };

    private ExchangeData Filter(ExchangeData reward)
    {
        if (reward is not { Type: ExchangeType.Score, SubType: ScoreType.Energy }) return reward;
        var energy = MathF.Ceiling(_mileStoneEnergyRewardMultiplier * reward.Value);
        return new(reward.Type, reward.SubType, RoundExchangeValue((int)energy));
    }

    /// <summary>The gifts of the event that was asked for last.</summary>
    private sealed record FilteredRewardTrackData(EventInfo Island, List<RewardTrackTarget> RewardTrack);
}
