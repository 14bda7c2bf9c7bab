using BrindleCove.Game.Live.Cave.Cards;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The game of cards in the cave.</summary>
public sealed class CheatHeist : BaseCheat
{
    private const string Multiplier = "RewardMultiplier";

    [Inject] private readonly SignalBus _signalBus = null!;

    private HeistType _selectedGameType;

    public override string Icon => "vault-token";

    public override void Prepare()
    {
        this.SetDropdownArgument("GameTypes", Enum.GetNames<HeistType>(), 0, name =>
        {
            if (Enum.TryParse<HeistType>(name, out var type)) _selectedGameType = type;
            this.RefreshView();
        });
        this.SetIntArgument(Multiplier, 1);
    }

    public override void ApplyCheat() => _signalBus.Fire(new HeistStartSignal(_selectedGameType, this.GetIntArgument(Multiplier) ?? 1));
}
