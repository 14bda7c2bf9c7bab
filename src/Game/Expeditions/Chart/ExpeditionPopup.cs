/*
 * Spreads the expedition islands over pages, picks the page to open on, and keeps arrows, dots,
 * the way from home and the ship in step with it. OnStart does the set-up in a fixed order, since
 * the pages must exist before the first page and the ship's place can be found. Afterwards page
 * turns lead to OnPageTurned, and level or side quest signals to RefreshIslands; both call
 * ShowPager, which reads the scroll and the looks of the islands. While open, the chart holds a
 * hide lock on the HUD, which OnClose gives back.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>The sea chart: home, and the islands of the journey on pages that can be turned.</summary>
public sealed class ExpeditionPopup : GamePopup<ExpeditionPopupData>
{
    /// <summary>
    /// Key of the HUD hide lock. OnStart adds it and OnClose removes it, so both must use the same
    /// one.
    /// </summary>
    private const string LockName = nameof(ExpeditionPopup);
    /// <summary>
    /// A full bob, up and down again; PlaceShip gives half of it, 1.2 seconds, to each direction.
    /// </summary>
    private const float BobSeconds = 2.4f;
    private static readonly Vector2 ShipBesideIsland = new(122, -38);

    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IGuidePreSelection _guide = null!;

    private readonly List<ExpeditionPopupPage> _expeditionPopupPages = [];
    /// <summary>
    /// Stays empty unless there are at least two pages.
    /// </summary>
    private readonly List<PageDotParts> _dots = [];

    /// <summary>While it holds a key, the player can't close the chart.</summary>
    public StringLockBin CloseLock { get; } = new();

    public ExpeditionPopupMapButton BaseMapButton { get; set; } = null!; // this and the following: set by the template
    public SlideableScrollExtension Scroll { get; set; } = null!;
    public PagerParts Pager { get; set; } = null!;
    public VelButton RightClickButton => Pager.Next;
    public VelButton LeftClickButton => Pager.Previous;
    public Image Ship { get; set; } = null!;
    public DashedWay WayFromHome { get; set; } = null!;

    /// <summary>An island whose story is told may still have wishes.</summary>
    public RectTransform TickMeaning { get; set; } = null!;

    /// <summary>For the island of an event, which puts itself there.</summary>
    public VelButton EventMapButton { get; set; } = null!;

    /// <summary>None if it isn't on the chart.</summary>
    public Button? GetMapButton(string mapIndex) => MapTypeHelper.GetMapType(mapIndex) switch
    {
        MapType.Event => EventMapButton,
        MapType.Base => BaseMapButton.Button,
        _ => FindIsland(mapIndex)?.Button,
    };

    public void Close()
    {
        // IsClosing keeps a second press from hiding the chart twice. When either check stops the
        // call, the guide isn't reset either.
        if (CloseLock.IsLocked() || IsClosing) return;
        PopupManager.Hide(this);
        _guideManager.ResetGuide();
    }

    public override void OnCrossPressed() => Close();
    public override void OnEscapePressed() => Close();
    public override void OnOutsideClick() => Close();

    public override void OnClose()
    {
        base.OnClose();
        // The HUD is released before the callback and the signal, so whatever they start finds it
        // without this lock.
        _hudController.RemoveHideLockFromAll(LockName);
        Data.Callback?.Invoke();
        _signalBus.Fire<ExpeditionPopupClosedSignal>();
    }

    public override void PlayPopupOpenSound() => PlayPageSound();

    public void OnExpeditionPopupReady() => _signalBus.Fire<ExpeditionPopupReadySignal>();

    protected override void OnStart()
    {
        _hudController.AddHideLockToAll(LockName);
        if (_mapInfoManager.GetMapInfo(MapTypeHelper.BaseMapIndex) is { } home) BaseMapButton.Init(home);
        AddPages();
        // Only islands on the pages count here, not home.
        TickMeaning.Object.SetActive(_expeditionPopupPages.SelectMany(page => page.MapButtons)
            .Any(button => IslandBadge.HasTick(button.Look)));
        RightClickButton.Clicked.Add(() => Scroll.ScrollToFullPage(1));
        LeftClickButton.Clicked.Add(() => Scroll.ScrollToFullPage(-1));
        Scroll.PageTurned.Add(OnPageTurned);
        // The new pages widen the content, and the jump to a page depends on that width, so the
        // layout is rebuilt at once.
        Layout.RebuildNow(Scroll.Content);
        Scroll.JumpTo(FindFirstPage());
        // Comes after the jump, because it reads the current page.
        ShowPager();
        PlaceShip();
        _signalBus.Fire<ExpeditionPopupOpenedSignal>();
        Listen<PopupShowEndedSignal>(signal =>
        {
            // The signal can be about another popup, so it is compared with this one.
            if (signal.Popup == this) OnExpeditionPopupReady();
        });
        Listen<LevelChangedSignal>(RefreshIslands);
        Listen<MapAllSideQuestsCompletedSignal>(RefreshIslands);
    }

    /// <summary>Whoever works on the island behind the chart may bring a new level, or the last thing that somebody there wants.</summary>
    private void RefreshIslands()
    {
        foreach (var button in _expeditionPopupPages.SelectMany(page => page.MapButtons)) button.Refresh();
        // AcceptButton depends on the looks, which the refresh may have changed.
        ShowPager();
    }

    private void AddPages()
    {
        // Sorted before it is cut, so the journey runs on from page to page: with five places,
        // twelve islands make pages of 5, 5 and 2.
        var islands = _mapInfoManager.GetAllMapInfos().Where(info => MapTypeHelper.IsExpeditionMap(info.TemplateName))
            .OrderBy(info => info.Order).Chunk(ExpeditionPopupPage.GetNumberOfMapButtons()).ToList();
        // Without islands it still counts one page, and ShowPager then hides both arrows on page
        // 0.
        Scroll.PageCount = Math.Max(1, islands.Count);
        foreach (var some in islands)
        {
            var page = ExpeditionPopupTemplate.Page.Create(Scroll.Content);
            page.Init(some);
            _expeditionPopupPages.Add(page);
            if (islands.Count > 1) _dots.Add(Pager.AddDot());
        }

        // A second pass, because each way also looks at the first island of the next page, which
        // isn't there yet while the loop above runs.
        foreach (var (i, page) in _expeditionPopupPages.Index())
            page.DrawWay(isFirst: i == 0, next: _expeditionPopupPages.ElementAtOrDefault(i + 1));
    }

    /// <summary>Where a guide leads, or where the player is. If no page has that, the island on which they have something to do.</summary>
    private int FindFirstPage()
    {
        // A guide's wish comes before the active map; an empty or missing one counts as none.
        var map = _guide.GetPreSelectMapIndex() is { Length: > 0 } wanted ? wanted : _mapLoadManager.GetActiveMapIndex() ?? "";
        // Home and event maps have no place on the pages. Then the islands being played are
        // searched, and the one with the highest Order wins.
        if (!MapTypeHelper.IsExpeditionMap(map))
        {
            map = _mapInfoManager.GetAllMapInfos()
                .Where(info => MapTypeHelper.IsExpeditionMap(info.TemplateName)
                    && _expeditionManager.GetExpeditionState(info.TemplateName) == ExpeditionState.Playing)
                .OrderBy(info => info.Order).LastOrDefault()?.TemplateName ?? "";
        }

        // FindIndex gives -1 when no page has the map, which becomes the first page.
        return Math.Max(0, _expeditionPopupPages.FindIndex(page => page.HasMapIndex(map)));
    }

    /// <summary>An arrow would go along with its island, and point at another one.</summary>
    private void OnPageTurned()
    {
        _guideManager.ResetGuide();
        ShowPager();
        PlayPageSound();
    }

    private void ShowPager()
    {
        RightClickButton.Object.SetActive(Scroll.CurrentPage < Scroll.PageCount - 1);
        LeftClickButton.Object.SetActive(Scroll.CurrentPage > 0);
        WayFromHome.Object.SetActive(Scroll.CurrentPage == 0);
        // Becomes null when the page has no new island, so the button of the page before doesn't
        // stay on.
        AcceptButton = _expeditionPopupPages.ElementAtOrDefault(Scroll.CurrentPage)?.MapButtons
            .FirstOrDefault(button => button.Look == IslandLook.New)?.Button; // never one on a page that nobody sees
        foreach (var (i, dot) in _dots.Index()) dot.Show(i == Scroll.CurrentPage);
    }

    /// <summary>The ship lies where the player is.</summary>
    private void PlaceShip()
    {
        var here = _mapLoadManager.GetActiveMapIndex() ?? "";
        var island = MapTypeHelper.IsBaseMap(here) ? BaseMapButton : FindIsland(here);
        Ship.Object.SetActive(island != null);
        if (island == null) return;
        // As a child of the island, the ship moves along when the pages turn.
        Ship.Transform.SetParent(island.Transform, keepWorld: false);
        Ship.CenteredAt(Align.MiddleCenter, ShipBesideIsland.X, ShipBesideIsland.Y);
        // With y going from -5 to 5 and back without end, the tilt follows from -8.5 to -3.5
        // degrees (-6 + y / 2).
        Tween.Value(-5f, 5f, BobSeconds / 2, y =>
        {
            Ship.RectTransform.AnchoredPosition = ShipBesideIsland + new Vector2(0, y);
            Ship.Transform.LocalEulerAngles = new(0, 0, -6 + (y / 2));
        }).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo).On(Ship);
    }

    private ExpeditionPopupMapButton? FindIsland(string mapIndex) =>
        _expeditionPopupPages.Select(page => page.GetMapButton(mapIndex)).FirstOrDefault(button => button != null);

    private void PlayPageSound() => SoundManager.PlaySoundIfExists(MomentSounds.UnrollSound);
}

/// <summary>
/// Passes on the same name that ExpeditionPopupTemplate.Register puts behind its path.
/// </summary>
public sealed class ExpeditionPopupData() : PopupData(nameof(ExpeditionPopup));

/// <summary>
/// Fired at the end of the set-up in OnStart, while the popup may still be moving; whoever wants to
/// point at an island waits for the ready signal.
/// </summary>
public sealed record ExpeditionPopupOpenedSignal;

/// <summary>It stands still: one can point at its islands.</summary>
public sealed record ExpeditionPopupReadySignal;
/// <summary>
/// Fired last in OnClose, after the callback in the data has run.
/// </summary>
public sealed record ExpeditionPopupClosedSignal;
