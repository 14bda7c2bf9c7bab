namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Goes along with a place on the map, and with it whatever flies there. The view may move on, as when a window closes.</summary>
public sealed class TweenCarrier : Component
{
    private static readonly Template<TweenCarrier> Template =
        new(nameof(TweenCarrier), b => b.New<RectTransform>(nameof(TweenCarrier)).Sized(0, 0).Object.Add<TweenCarrier>());

    private SeenPlace _place = null!; // set by Follow

    public static TweenCarrier Follow(SeenPlace place, Transform root)
    {
        var carrier = Template.Spawn(root, place.OnScreen);
        carrier._place = place;
        return carrier;
    }

    /// <summary>What it has carried has left it.</summary>
    public void End() => Template.Despawn(this);

    protected override void OnLateUpdate() => Transform.Position = _place.OnScreen;
}

/// <summary>A place in the world, and the camera that shows it.</summary>
public sealed class SeenPlace(Camera camera, Vector3 place)
{
    private Vector3 _lastSeen;

    /// <summary>In pixels. If the camera has gone, as that of the merge table does: where it was last.</summary>
    public Vector3 OnScreen => camera.IsAlive() ? _lastSeen = new(camera.WorldToScreen(place), 0) : _lastSeen;
}
