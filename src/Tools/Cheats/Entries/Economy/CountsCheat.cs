using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Counts of one kind, to be looked at, set or raised.</summary>
public abstract class CountsCheat(int exchangeType, IReadOnlyList<(string Name, int Type)> types) : BaseCheat
{
    private const string Action = "Action";
    private const string Set = "Set";
    private const string Increase = "Increase";
    private const string View = "View";

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    /// <summary>
    /// What stands in the fields that nobody has changed yet. Who has pinned the entry may have played on since then, and keeps what they
    /// have earned.
    /// </summary>
    private readonly Dictionary<int, int> _unchanged = [];

    public override void Prepare()
    {
        this.SetDropdownArgument(Action, [Set, Increase, View], 0, UpdateArgs);
        DefaultArgs();
    }

    /// <exception cref="ArgumentException">One of the numbers is refused, and nothing is given.</exception>
    public override void ApplyCheat()
    {
        foreach (var (type, gain) in FindGains())
        {
            _unchanged.Remove(type);
            if (gain != 0) _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(exchangeType, type, gain), LogConstants.CHEAT_APPLY);
        }
    }

    /// <summary>For each field that somebody has changed. Nothing is given before all of them are known to be possible.</summary>
    /// <exception cref="ArgumentException">Nobody can hold less than nothing.</exception>
    protected virtual List<(int Type, int Gain)> FindGains()
    {
        var (action, gains) = (this.GetDropdownArgument(Action), new List<(int Type, int Gain)>());
        foreach (var (name, type) in types)
        {
            if (action == View || this.GetIntArgument(name) is not { } value) continue;
            if (_unchanged.TryGetValue(type, out var shown) && value == shown) continue;
            if (action == Set && value < 0) throw new ArgumentException($"\"{name}\" can't be below 0");
            gains.Add((type, action == Set ? value - Held(type) : Math.Max(0, value)));
        }

        return gains;
    }

    protected int Held(int type) => _inventoryManager.GetValue(exchangeType, type);

    private void DefaultArgs() => Show(Held);
    private void EmptyArgs() => Show(_ => 0);

    private void Show(Func<int, int> valueOf)
    {
        foreach (var (name, type) in types) this.SetIntArgument(name, _unchanged[type] = valueOf(type));
    }

    /// <summary>The chosen action stands first from then on.</summary>
    private void UpdateArgs(string action)
    {
        if (action == Increase) EmptyArgs();
        else DefaultArgs();
        this.SetDropdownArgument(Action, [action, .. ((string[])[Set, Increase, View]).Where(other => other != action)], 0, UpdateArgs);
        this.RefreshView();
    }
}
