namespace BrindleCove.Game.Buildings;

/// <summary>
/// Whether a place calls because the player may have more there, such as another bed. Who has looked knows it, and is called again once there
/// is room for even more.
/// </summary>
public sealed class RoomForMore
{
    private int _known;

    /// <param name="room">So many more he may have now.</param>
    public bool IsNews(int room)
    {
        _known = Math.Min(_known, Math.Max(0, room));
        return room > _known;
    }

    /// <summary>He looks.</summary>
    /// <inheritdoc cref="IsNews"/>
    public void Show(int room) => _known = room;
}
