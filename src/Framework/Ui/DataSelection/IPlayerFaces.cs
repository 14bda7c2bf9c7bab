namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Knows what players look like.</summary>
public interface IPlayerFaces
{
    /// <summary>Leaves the picture as it is if there is no such face, or none can be had yet.</summary>
    /// <param name="avatar">As the record of the player names it.</param>
    void Draw(Image image, int avatar);
}
