using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>How far one kind of ship is.</summary>
public sealed class SailBuildingModel(string subtype)
{
    /// <summary>The one with which the player travels, unless their save begins with another.</summary>
    public const string DefaultSubtype = "Sail";

    public SailBuildingModel(WispSailBuildingData saved) : this(saved.Subtype ?? DefaultSubtype)
    {
        Stage = saved.Stage;
        if (saved.PartialProgress is { PartialExchangeCaps.Count: > 0 } progress) PartialProgressModel = new(progress);
    }

    public string Subtype { get; } = subtype;

    /// <summary>The number of stages that are built, and so the index of the next one.</summary>
    public int Stage { get; set; }

    /// <summary>What was given for the next stage; none before the player has looked at the ship.</summary>
    public PartialProgressModel? PartialProgressModel { get; set; }

    public WispSailBuildingData ToWispData() => new()
    {
        Subtype = Subtype,
        Stage = Stage,
        PartialProgress = PartialProgressModel?.ConvertToWisp() ?? new(),
    };
}
