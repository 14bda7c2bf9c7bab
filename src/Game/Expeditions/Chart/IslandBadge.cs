namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>How things stand on an island.</summary>
public enum IslandLook
{
    Open,
    Here,
    HereDone,
    Begun,
    Done,
    New,

    /// <summary>The story has opened it, but the ship can't go there yet.</summary>
    OutOfReach,
    Locked,
    Closed,
}

/// <summary>A round picture of an island in a ring that says how things stand there.</summary>
public sealed class IslandBadge : Component
{
    private const float RaysSeconds = 20;

    /// <summary>Rim, line and thickness.</summary>
    private static readonly Dictionary<IslandLook, (string Rim, string Line, float Thickness)> Rings = new()
    {
        [IslandLook.Open] = ("#e8b36d", "#70402f", 9),
        [IslandLook.Here] = ("#ee6b48", "#7d2236", 12),
        [IslandLook.HereDone] = ("#ee6b48", "#7d2236", 12),
        [IslandLook.Begun] = ("#38adab", "#17405e", 11),
        [IslandLook.Done] = ("#7ac943", "#23684b", 11),
        [IslandLook.New] = ("#fcc233", "#8a4320", 13),
        [IslandLook.OutOfReach] = ("#e8b36d", "#70402f", 9),
        [IslandLook.Locked] = ("#b9b4ae", "#6a6782", 8),
        [IslandLook.Closed] = ("#7ac943", "#23684b", 11),
    };

    private const float LockedAlpha = 0.82f;

    public float Size { get; set; } // this and the following: set by the builder

    /// <summary>On the chart a new island has rays; in small windows it only glows.</summary>
    public bool HasRays { get; set; }
    public Image Rays { get; set; } = null!;
    public Glow Light { get; set; } = null!;
    public PictureRing Ring { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Image LockedIcon { get; set; } = null!;
    public Image CheckmarkIcon { get; set; } = null!;
    public Image ExclamationIcon { get; set; } = null!;
    public Image ShipIcon { get; set; } = null!;

    public static bool HasTick(IslandLook look) => look is IslandLook.Done or IslandLook.HereDone or IslandLook.Closed;

    public void Show(Sprite? picture, IslandLook look)
    {
        var (rim, line, thickness) = Rings[look];
        (Ring.Color, Ring.Line, Ring.Thickness) = (Color.FromHex(rim), Color.FromHex(line), thickness);
        var isLocked = look == IslandLook.Locked;
        Icon.Sprite = picture;
        Icon.ShowGrey(isLocked, LockedAlpha);
        Icon.Sized(Size - (2 * thickness) - 1, Size - (2 * thickness) - 1);
        Rays.Object.SetActive(look == IslandLook.New && HasRays);
        Light.Object.SetActive(look is IslandLook.Here or IslandLook.HereDone || (look == IslandLook.New && !HasRays));
        LockedIcon.Object.SetActive(isLocked);
        CheckmarkIcon.Object.SetActive(HasTick(look));
        ExclamationIcon.Object.SetActive(look == IslandLook.New);
        ShipIcon.Object.SetActive(look == IslandLook.OutOfReach);
    }

    protected override void OnUpdate()
    {
        if (Rays.Object.ActiveSelf) Rays.Transform.LocalEulerAngles = new(0, 0, (float)(Time.SceneNow % RaysSeconds) / RaysSeconds * -360);
    }
}

public static class IslandBadgeBuilders
{
    /// <summary>Its middle is the middle of the island.</summary>
    public static IslandBadge Island(this Builder b, Component parent, float size)
    {
        var badge = b.Group(parent, "Island").Sized(size, size).Object.Add<IslandBadge>();
        badge.Size = size;
        badge.Rays = b.Picture(badge, Pictures.Ui("sunburst"), size * 2.1f).CenteredAt(Align.MiddleCenter);
        badge.Rays.Color = Color.White.WithAlpha(0.85f);
        badge.Light = b.Glow(badge, size * 0.74f).CenteredAt(Align.MiddleCenter);
        badge.Ring = b.New<PictureRing>("Ring", badge.Transform).Sized(size, size).CenteredAt(Align.MiddleCenter);
        badge.Ring.TakesTouches = false;
        badge.Icon = b.Picture(badge, null, size).CenteredAt(Align.MiddleCenter);
        badge.LockedIcon = b.Icon(badge, "task-fog", size * 0.5f).CenteredAt(Align.MiddleCenter);
        badge.CheckmarkIcon = b.CheckDisc(badge, size * 0.3f).CenteredAt(Align.MiddleCenter, size * 0.37f, size * 0.33f);
        badge.ExclamationIcon = b.Picture(badge, Pictures.Ui("badge-alert"), size * 0.32f)
            .CenteredAt(Align.MiddleCenter, size * 0.37f, size * 0.35f);
        badge.ShipIcon = b.Icon(badge, "ship-warning", size * 0.42f).CenteredAt(Align.MiddleCenter, size * 0.37f, size * 0.33f);
        return badge;
    }

    /// <summary>A tick on a white disc.</summary>
    public static Image CheckDisc(this Builder b, Component parent, float size) => b.Picture(parent, Pictures.Ui("check-disc"), size);

    /// <summary>From one island to the next, with the ship between them.</summary>
    public static CrossingParts Crossing(this Builder b, Component parent)
    {
        const float Size = 150;
        var root = b.Group(parent, "Crossing").Sized(480, Size + 26);
        var way = b.Way(root, DashedWay.Open, 7, new Vector2(Size / 2, Size * 0.62f), new Vector2(480 - (Size / 2), Size * 0.62f));
        var from = b.Island(root, Size).CenteredAt(Align.MiddleLeft, 6 + (Size / 2), 3);
        var to = b.Island(root, Size).CenteredAt(Align.MiddleRight, -6 - (Size / 2), 3);
        var ship = b.Icon(root, "task-travel", 92).CenteredAt(Align.MiddleCenter, 0, 14);
        return new(from, to, way, ship);
    }
}

/// <summary>The parts of a crossing.</summary>
public sealed record CrossingParts(IslandBadge From, IslandBadge To, DashedWay Way, Image Ship)
{
    private const float SailSeconds = 0.8f;

    /// <summary>Beside the first island, seen from the middle.</summary>
    private const float SailStart = -130;

    /// <summary>A ship that can't go has a warning at her mast.</summary>
    public void ShowShip(bool isReady)
    {
        Way.Color = isReady ? DashedWay.Open : DashedWay.Ahead;
        Ship.Sprite = Pictures.Icon(isReady ? "task-travel" : "ship-warning");
    }

    /// <summary>She comes over from the first island.</summary>
    public void Sail()
    {
        var middle = Ship.RectTransform.AnchoredPosition;
        Place(SailStart);
        Tween.Value(SailStart, 0f, SailSeconds, Place).Eased(Ease.InOutSine).On(Ship).After(0.3f);

        void Place(float x) => Ship.RectTransform.AnchoredPosition = middle + new Vector2(x, 0);
    }
}
