using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Coins on each of the ways that money takes.</summary>
public sealed class CheatExchange : BaseCheat
{
    private const string ItemId = "ItemId";
    private const int UsualItem = 666;

    private static readonly Dictionary<string, object?> Extras = new() { ["CheatKey"] = "Cheat Value", ["SomeInt"] = 5, ["OtherInt"] = 10 };

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public CheatExchange() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "coin";

    private int Item => this.GetIntArgument(ItemId) ?? UsualItem;

    public override void Prepare()
    {
        this.SetIntArgument(ItemId, UsualItem);
        this.SetButtonArgument("Commit", () => _exchangeManagerWrapper.Commit(Coins(1), LogConstants.CHEAT_APPLY, Item, Extras));
        this.SetButtonArgument("Submit", () => _exchangeManagerWrapper.Submit(Coins(1), LogConstants.CHEAT_APPLY, Item));
        this.SetButtonArgument("ProcessAtomic",
            () => _exchangeManagerWrapper.ProcessAtomic(Coins(1), LogConstants.CHEAT_APPLY, Item, Extras));
        this.SetButtonArgument("ProcessAtomicList", () =>
            _exchangeManagerWrapper.ProcessAtomic([.. Enumerable.Range(1, 5).Select(Coins)], LogConstants.CHEAT_APPLY, Item, Extras));
    }

    public override void ApplyCheat() { }

    private static ExchangeData Coins(int count) => new(ExchangeType.Score, ScoreType.Coin, count);
}
