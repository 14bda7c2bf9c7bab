namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Marks what stands outside the popup service and covers the whole game. No key reaches a popup under it.</summary>
public sealed class ScreenCover : Component
{
    /// <summary>Whatever was loading, the player has to read now, and to answer.</summary>
    protected override void OnCreate()
    {
        App.IsInHurry = false;
        Input.DropHold();
    }
}
