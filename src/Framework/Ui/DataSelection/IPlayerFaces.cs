using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Knows how players are shown.</summary>
public interface IPlayerFaces
{
    /// <summary>Leaves the picture as it is if there is no such face, or none can be had yet.</summary>
    /// <param name="avatar">As the record of the player names it.</param>
    void Draw(Image image, int avatar);

    /// <summary>Who has no name, or no record, gets the usual one.</summary>
    string NameOf(WispCommonData? player);
    string LevelOf(WispCommonData? player);
}
