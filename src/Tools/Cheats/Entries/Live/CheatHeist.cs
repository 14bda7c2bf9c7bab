/*
 * Starts the card game by firing a HeistStartSignal with the type and the multiplier from the
 * fields.
 */
using BrindleCove.Game.Live.Cave.Cards;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The game of cards in the cave.</summary>
public sealed class CheatHeist : BaseCheat
{
    private const string GameTypes = "GameTypes";
    private const string Multiplier = "RewardMultiplier";

    [Inject] private readonly SignalBus _signalBus = null!;

    public override string Icon => "vault-token";

    public override void Prepare()
    {
        this.SetDropdownArgument(GameTypes, Enum.GetNames<HeistType>());
        this.SetIntArgument(Multiplier, 1);
    }

    /// <summary>
    /// The dropdown lists the enum's own names, so the choice can be parsed back. A multiplier that
    /// is empty or below 1 counts as 1.
    /// </summary>
    public override void ApplyCheat() => _signalBus.Fire(new HeistStartSignal(
        Enum.Parse<HeistType>(this.GetDropdownArgument(GameTypes)!), Math.Max(1, this.GetIntArgument(Multiplier) ?? 1)));
}
