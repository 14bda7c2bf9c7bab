namespace BrindleCove.Game.Decorations.Popup;

/// <summary>A decoration that could stand on a slot.</summary>
/// <param name="DecorationItemInfo">Which one.</param>
/// <param name="DecorationItemModel">None while the player doesn't own it, or would have to get another one.</param>
public sealed record DecorationItemViewData(DecorationItemInfo DecorationItemInfo, DecorationItemModel? DecorationItemModel);

/// <summary>What the cards of the list share.</summary>
public sealed class DecorationItemViewContext
{
    /// <summary>Stands for what is on the slot, which has a card of its own.</summary>
    public const int PLACED_INDEX = -99;
    public const int NothingIndex = -1;

    public int SelectedIndex { get; set; } = NothingIndex;
    public Action<int>? OnCellClicked { get; set; }
}

public enum DecorationFilterType
{
    All = 0,
    Storage = 1,
    Expedition = 2,
    Seasonal = 3,
    Sale = 4,
}

/// <summary>
/// A feature that gives decorations for a while: an event, a season, a contest. It binds one, and they are shown as still to be had.
/// </summary>
public interface IDecorationSource
{
    DecorationItemCategory Category { get; }

    /// <summary>It can be won there now.</summary>
    bool Gives(int decorationType);
}
