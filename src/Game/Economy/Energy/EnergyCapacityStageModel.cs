using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>How far the player has raised their maximum of energy, and what they have paid for the next step.</summary>
public sealed class EnergyCapacityStageModel(int stage)
{
    public EnergyCapacityStageModel(WispEnergyCapacityData record) : this(record.Stage) =>
        PartialProgressModel = new(record.PartialProgress);

    public int Stage { get; set; } = stage;
    public PartialProgressModel PartialProgressModel { get; private set; } = new();

    public void SetPartialProgressData(PartialProgressModel model) => PartialProgressModel = model;

    /// <summary>The period in the record belongs to the <see cref="EnergyHandler"/>.</summary>
    public void WriteTo(WispEnergyCapacityData record) =>
        (record.Stage, record.PartialProgress) = (Stage, PartialProgressModel.ConvertToWisp());
}
