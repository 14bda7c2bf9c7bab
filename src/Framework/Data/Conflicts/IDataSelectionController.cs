namespace BrindleCove.Framework.Data.Conflicts;

/// <summary>
/// The player's answer: keep this device's copy or take the cloud's. Call <paramref name="done"/> when it has been applied.
/// </summary>
public delegate void DataSelectionResult(bool isLocal, Action done);

public interface IDataSelectionController
{
    /// <summary>Asks the player which copy counts, as soon as the screen allows it.</summary>
    void DataSelection(
        IReadOnlyDictionary<string, SerializableData> current, IReadOnlyDictionary<string, SerializableData> cloud,
        DataSelectionResult result);

    /// <summary>The records were replaced under the running game: it has to begin again with them.</summary>
    void OnDataReplaced();
}
