/*
 * Shows the clan's shared task as a sheet with progress, rewards, a clock and a seal once it is
 * done. Opening the tab, counter updates and sent progress all lead to Show, which reads the
 * current task from ClanBoard and compares it with _shownId. A first task is pinned, the same one
 * only has its progress redrawn, and a different one makes the old sheet sail away before Show
 * runs again. While that lasts, _isSailing holds back other redraws.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Company.Clans.Popup.Board;

/// <summary>The board: what everybody does together this week, and what those will get who have a part in it.</summary>
public sealed class ClanBoardTab : ClanPopupTab, IClanCounterSubscriber
{
    private const float FillSeconds = 0.5f;
    private const float StampSeconds = 0.2f;
    private const float StampSize = 1.6f;
    private const float SailSeconds = 0.6f;
    private const float SailDown = 900;

    [Inject] private readonly ClanBoard _clanBoard = null!;
    [Inject] private readonly ClanDeeds _clanDeeds = null!;
    [Inject] private readonly ClanCounterManager _clanCounterManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    /// <summary>
    /// Counter id of the pinned sheet; null when none hangs there, which makes the next Show pin
    /// one.
    /// </summary>
    private string? _shownId;
    private bool _isSailing;

    public RectTransform Sheet { get; set; } = null!; // all of these are set by the template
    public Image Thumbnail { get; set; } = null!;

    /// <summary>On the picture: leads to where the player can do their share.</summary>
    public VelButton FindButton { get; set; } = null!;
    public LocalizedLabelUI DeedText { get; set; } = null!;
    public Label TaskName { get; set; } = null!;
    public TaskItemSlider Slider { get; set; } = null!;
    public SceneObject OpenArea { get; set; } = null!;
    public Avatar Avatar { get; set; } = null!;
    public LocalizedLabelUI MineText { get; set; } = null!;
    public ClockParts Clock { get; set; } = null!;
    public SceneObject DoneText { get; set; } = null!;
    public RectTransform Seal { get; set; } = null!;
    public IReadOnlyList<AmountParts> Rewards { get; set; } = [];

    public void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters) => Show();

    protected override void OnStart() => FindButton.Clicked.Add(Find);

    protected override void OnEnable()
    {
        _clanCounterManager.AddDelegate(this);
        _clanCounterManager.OnProgressSent += OnProgressSent;
        // Draws what is already known at once; the refresh after it may bring something newer.
        Show();
        _clanBoard.Refresh();
    }

    protected override void OnDisable()
    {
        _clanCounterManager.RemoveDelegate(this);
        _clanCounterManager.OnProgressSent -= OnProgressSent;
    }

    private void Find()
    {
        // Without a deed, or a handler for its type, there is nowhere to lead the player, so the
        // popup stays open.
        if (_clanDeeds.Task is not { } task || _taskHandlersManager.GetTaskHandler(task.TaskInfo.Type) == null) return;
        _popupManager.HideActivePopups();
        _taskGuide.LeadTo(task);
    }

    /// <summary>The player's own deed may reach the clan while they look at the board.</summary>
    private void OnProgressSent(ActiveClanCounter counter, int amount, bool isTaken) => Show();

    private void Show()
    {
        // Nothing is lost by returning: the end of the sailing calls Show, which reads the newest
        // task then.
        if (_isSailing) return;
        var task = _clanBoard.Task;
        // With "a" pinned and "b" now current, the old sheet has to leave first. With nothing
        // pinned there is nothing to sail away, and "b" is pinned directly.
        if (_shownId != null && task != null && task.Counter.Id != _shownId)
        {
            Exchange();
            return;
        }
        Sheet.Object.SetActive(task != null);
        if (task == null)
        {
            _shownId = null; // the next one has no other to take the place of
            return;
        }

        if (_shownId == null) Pin(task);
        TaskName.Text = task.Name; // again, as the player may have changed their language since it was read
        DeedText.SetLocalizationTextKey("clan.board.title", "deed", task.Deed);
        ShowProgress(task);
    }

    /// <summary>A new sheet hangs there.</summary>
    private void Pin(ClanBoardTask task)
    {
        _shownId = task.Counter.Id;
        _thumbnailProvider.SetSprite(Thumbnail, DynamicSpriteBundleNames.TASK_THUMBNAILS_BUNDLENAME, task.ThumbnailName);
        // Starts at 0, so the ShowProgress that follows fills the bar up to the current amount.
        Slider.Init(0, task.Goal);
        // Taken off here because ShowProgress stamps only where no seal is active; left on, a new
        // task that is done would get no stamp.
        Seal.Object.SetActive(false);
        Avatar.Init(_userManager.GetWispAppUID());
        // Never below 0: an end at 1000 seen at 1010 counts from 0 instead of -10. When the time
        // is up, the board is asked for the next state.
        Clock.Count(Math.Max(0, task.EndDate - Timestamp.GetServerTimeInSeconds()), () => _clanBoard.Refresh());
        for (var i = 0; i < Rewards.Count; i++)
        {
            // The template has a fixed number of places: with three places and two rewards the
            // third is hidden, and rewards beyond the last place aren't shown.
            var isThere = i < task.Rewards.Count;
            Rewards[i].Root.Object.SetActive(isThere);
            if (!isThere) continue;
            _inventoryInfoProvider.SetIcon(Rewards[i].Icon, task.Rewards[i]);
            Rewards[i].Text.Text = task.Rewards[i].Value.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void ShowProgress(ClanBoardTask task)
    {
        // A clan may do more than was asked: 60 of 50 shows as 50. The player's own count below
        // isn't capped.
        Slider.MoveTo(Math.Min(task.Current, task.Goal), FillSeconds);
        MineText.SetLocalizationTextKey("clan.board.mine", "count", task.Mine.ToString(CultureInfo.InvariantCulture));
        OpenArea.SetActive(!task.IsDone);
        FindButton.Object.SetActive(!task.IsDone);
        DoneText.SetActive(task.IsDone);
        // The active seal is the memory that it was stamped, so further updates of a done task
        // don't repeat the animation.
        if (task.IsDone && !Seal.Object.ActiveSelf) Stamp();
    }

    private void Stamp()
    {
        Seal.Object.SetActive(true);
        // Begins at 1.6 times its size and shrinks to 1, like a stamp coming down.
        Seal.LocalScale = new(StampSize);
        Seal.ScaleTo(1, StampSeconds).Eased(Ease.InQuad).On(Seal);
    }

    /// <summary>The old sheet sails down, and the next one is pinned.</summary>
    private void Exchange()
    {
        // Set before the movement starts, so that updates arriving meanwhile neither redraw the
        // falling sheet nor start a second fall.
        _isSailing = true;
        _soundManager.PlaySoundIfExists("paperFall");
        // The same Sheet object serves the next task, so its place is kept and given back once it
        // has sunk by 900. Clearing _shownId at that point makes the last Show pin the new task.
        var place = Sheet.AnchoredPosition;
        Sheet.AnchorTo(place with { Y = place.Y - SailDown }, SailSeconds).Eased(Ease.InSine).On(Sheet).OnComplete(() =>
        {
            (Sheet.AnchoredPosition, _shownId, _isSailing) = (place, null, false);
            Sheet.Punch(new(0.06f, 0.06f, 0), 0.3f, 4);
            Show();
        });
    }
}
