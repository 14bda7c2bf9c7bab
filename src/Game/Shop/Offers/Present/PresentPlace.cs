using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>
/// Keeps the card of a present at the lower edge, off all buttons. It goes out of sight while the island isn't the player's or a lesson
/// points at something there, and grows again after that.
/// </summary>
public sealed class PresentPlace : Component
{
    private const float FromEdge = 18;

    /// <summary>Further away it would lie in the middle of the island.</summary>
    private const float LongestWayOff = 260;
    private const float MoveSeconds = 0.2f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly HudController _hudController = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;

    private Vector2 _place = new(0, FromEdge);
    private bool _isAnnounced;

    public PopOfferPopup Card { get; set; } = null!; // both are set by the template

    /// <summary>So far the giver's head stands out of the paper.</summary>
    public float HeadRoom { get; set; }

    /// <summary>The question whether to leave the present speaks of the card, which stays there.</summary>
    private bool IsIslandInSight => (!_popupManager.IsAnyPopupOpen() || Card.IsAsking) && !_tutorialManager.IsAnyTutorialActive()
        && !_mapLoadManager.IsChangingMap && !_mergeLaunchManager.IsAway
        && _hudController.CanvasGroup.Alpha == 1 && !_hudController.IsEveryHudAreaHidden();

    protected override void OnStart()
    {
        this.Rect().AnchoredPosition = _place;
        Card.Body.Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (Card.IsClosing) return;
        var isSeen = IsIslandInSight && FindPlace();
        if (isSeen == Card.Body.Object.ActiveSelf) return;
        Card.Body.Object.SetActive(isSeen);
        if (!isSeen) return;
        Card.Animator!.Play(PopupManager.EnterState, from: 0);
        if (!_isAnnounced) Card.Announce();
        _isAnnounced = true;
    }

    /// <returns>False: there is none, because a panel lies there.</returns>
    private bool FindPlace()
    {
        var (canvas, size) = (((RectTransform)Transform.Parent!).Rect.Size, this.Rect().Rect.Size);
        var home = new Rect(-(size.X / 2), -(canvas.Y / 2), size.X, size.Y + HeadRoom + FromEdge);
        var way = _hudRoom.FindWholeWayOff(home, canvas);
        if (way.Length() > LongestWayOff) return false;
        var place = new Vector2(way.X, way.Y + FromEdge);
        if (place == _place) return true;
        _place = place;
        this.Rect().AnchorTo(place, MoveSeconds).Eased(Ease.OutSine).On(this);
        return true;
    }
}
