using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Knows how players are shown.</summary>
public interface IPlayerFaces
{
    /// <summary>Says whose save it is. The picture stays as it is if there is no such face, or none can be had yet.</summary>
    /// <param name="player">As the save knows them; none: it doesn't.</param>
    void Show(WispCommonData? player, Image face, Label name, Label level);

    /// <summary>Who has no name, or no record, gets the usual one.</summary>
    string NameOf(WispCommonData? player);
}
