/*
 * Holds the progress of one building and turns it into the saved record and back.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>How far one building is.</summary>
public sealed class MapItemRestorationModel
{
    public MapItemRestorationModel(
        string mapItemDefinitionId, int x, int y, int stage, bool isRestored, PartialProgressModel? partialProgressModel)
    {
        (MapItemDefinitionId, X, Y, Stage, IsRestored) = (mapItemDefinitionId, x, y, stage, isRestored);
        // Builds a progress object of its own from the saved form of the one passed in. Null is
        // allowed and used by AutoCompleteRestoration, where nothing is left to pay.
        PartialProgressModel = new(partialProgressModel?.ConvertToWisp());
    }

    /// <summary>
    /// The save keeps the flag as a number: ConvertToWisp writes 1 or 0, and anything but 0 is read
    /// as restored. A missing id becomes an empty one.
    /// </summary>
    public MapItemRestorationModel(WispMapItemRestorationData record)
        : this(record.MapItemDefinitionId ?? "", record.X, record.Y, record.Stage, record.IsRestored != 0, new(record.PartialProgress)) { }

    public string MapItemDefinitionId { get; }
    public int X { get; }
    public int Y { get; }

    /// <summary>The number of finished stages.</summary>
    public int Stage { get; set; }
    public bool IsRestored { get; set; }

    /// <summary>What was handed over for the present stage.</summary>
    public PartialProgressModel PartialProgressModel { get; set; }

    public WispMapItemRestorationData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = X,
        Y = Y,
        Stage = Stage,
        IsRestored = IsRestored ? 1 : 0,
        PartialProgress = PartialProgressModel.ConvertToWisp(),
    };
}
