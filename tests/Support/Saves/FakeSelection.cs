using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Conflicts;

namespace BrindleCove.Support.Saves;

/// <summary>Answers for the player which copy of the save counts.</summary>
public sealed class FakeSelection : IDataSelectionController
{
    public bool TakesCloud { get; set; }
    public int Questions { get; private set; }
    public int Restarts { get; private set; }

    /// <summary>Happens while the player thinks.</summary>
    public Action Thinking { get; set; } = () => { };

    /// <summary>Follows their choice, as soon as it has been applied.</summary>
    public Action Chosen { get; set; } = () => { };

    public void DataSelection(
        IReadOnlyDictionary<string, SerializableData> current, IReadOnlyDictionary<string, SerializableData> cloud,
        DataSelectionResult result)
    {
        Questions++;
        Thinking();
        result(!TakesCloud, Chosen);
    }

    public void OnDataReplaced() => Restarts++;
}
