using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Rewards.Track;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>One tavern: its guests, and how near the next gift is.</summary>
public sealed class TavernModel
{
    public TavernModel(string mapItemDefinitionId, string type) => (MapItemDefinitionId, Type) = (mapItemDefinitionId, type);

    public TavernModel(WispTavernData saved) : this(saved.MapItemDefinitionId ?? "", saved.Type ?? "")
    {
        RewardTrackMilestones = saved.RewardTrackMilestones.ConvertAll(milestone => new TavernRewardTrackMilestoneModel(milestone));
        Slots = saved.Slots.ConvertAll(slot => new TavernSlotModel(slot));
        (RewardTrackProgress, TotalCompleteCount, State) = (saved.RewardTrackProgress, saved.TotalCompleteCount, (TavernState)saved.State);
        IsRestFree = saved.IsRestFree == 1;
        if (DateTime.TryParse(
            saved.OpenedBeginDate, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var opened))
            OpenedBeginDate = opened;
    }

    public string MapItemDefinitionId { get; }
    public string Type { get; }

    /// <summary>By their targets. They are drawn anew whenever it opens, and its lesson shortens the way.</summary>
    public List<TavernRewardTrackMilestoneModel> RewardTrackMilestones { get; set; } = [];

    /// <summary>Those that the bar in its window is to hand over.</summary>
    public ReachedGifts Gifts { get; } = new();
    public List<TavernSlotModel> Slots { get; init; } = [];

    /// <summary>Orders since it opened.</summary>
    public int RewardTrackProgress { get; set; }

    /// <summary>Orders ever.</summary>
    public int TotalCompleteCount { get; set; }

    /// <summary>On the server's clock.</summary>
    public DateTime OpenedBeginDate { get; set; }
    public TavernState State { get; set; } = TavernState.Opened;

    /// <summary>Since it closed last. A lesson has promised that opening it again costs nothing.</summary>
    public bool IsRestFree { get; set; }

    public TavernSlotModel? GetSlot(int slotId) => Slots.Find(slot => slot.Id == slotId);

    /// <summary>Begins anew as the other one. Those who sit here stay.</summary>
    public void Copy(TavernModel other)
    {
        RewardTrackMilestones = other.RewardTrackMilestones;
        (RewardTrackProgress, TotalCompleteCount) = (other.RewardTrackProgress, other.TotalCompleteCount);
        (OpenedBeginDate, State) = (other.OpenedBeginDate, other.State);
        foreach (var slot in other.Slots)
        {
            if (GetSlot(slot.Id) is { } own) own.Copy(slot);
            else Slots.Add(slot);
        }
    }

    public WispTavernData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        Type = Type,
        RewardTrackMilestones = RewardTrackMilestones.ConvertAll(milestone => milestone.ConvertToWisp()),
        Slots = Slots.ConvertAll(slot => slot.ConvertToWisp()),
        RewardTrackProgress = RewardTrackProgress,
        TotalCompleteCount = TotalCompleteCount,
        OpenedBeginDate = OpenedBeginDate.ToString(CultureInfo.InvariantCulture),
        State = (int)State,
        IsRestFree = IsRestFree ? 1 : 0,
    };
}

public enum TavernState
{
    Opened = 10,
    Closed = 20,
}
