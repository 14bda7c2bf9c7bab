using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Accounts.Book;

/// <param name="openId">The page that is open now, if any.</param>
/// <param name="choose">Gets the page to open, or none for a new one.</param>
/// <param name="leave">Called when the player closes the book as it was.</param>
public sealed class HarbourBookPopupData(BookPages book, string? openId, Action<string?> choose, Action leave)
    : PopupData(nameof(HarbourBookPopup))
{
    public BookPages Book => book;
    public string? OpenId => openId;
    public Action<string?> Choose => choose;
    public Action Leave => leave;
}

/// <summary>The games on this computer, each on a line of the book.</summary>
public sealed class HarbourBookPopup : GamePopup<HarbourBookPopupData>
{
    // Below the last line the ribbon hangs at the left, and the page ends sooner: there is room for two lines.
    private static readonly Vector2 RemarkOfFullBook = new(590, 22);

    private const float SecondsToWrite = 0.4f;
    private const float SecondsToRead = 0.6f;

    [Inject] private readonly NewGameWish _newGameWish = null!;

    private Action? _chosen;

    public List<BookLine> Lines { get; } = []; // all of these are filled by the template
    public VelButton LaterButton { get; set; } = null!;

    /// <summary>Keeps the player's game on a page, or begins a new one if theirs has a page already.</summary>
    public VelButton NewPageButton { get; set; } = null!;

    /// <summary>For whoever wants to begin anew at once. Their game gets its page all the same.</summary>
    public VelButton NewGameButton { get; set; } = null!;

    /// <summary>Who may read the book. It stands on the first free line, or below the last one.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>From one line to the next.</summary>
    public float LineHeight { get; set; }

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists("harbourBookOpen");

    public override void OnClose()
    {
        base.OnClose();
        (_chosen ?? Data.Leave)();
    }

    protected override void OnStart()
    {
        var pages = Data.Book.pages ?? [];
        for (var i = 0; i < Lines.Count; i++)
        {
            Lines[i].Object.SetActive(i < pages.Count);
            if (i < pages.Count) Lines[i].Show(pages[i], pages[i].id == Data.OpenId, Choose);
        }

        var down = new Vector2(0, -LineHeight * Math.Min(pages.Count, Lines.Count));
        Remark.Rect().AnchoredPosition += pages.Count < Lines.Count ? down : down + RemarkOfFullBook;
        if (pages.Count >= Lines.Count) Remark.SetLocalizationTextKey("harbourbook.remark.full");
        var free = Math.Min(Data.Book.most ?? 0, Lines.Count) - pages.Count;
        NewPageButton.Rect().AnchoredPosition += down;
        NewPageButton.Object.SetActive(free > 0);
        NewPageButton.Face().Label.Write(HasOwnPage ? "harbourbook.newgame" : "harbourbook.new");
        NewPageButton.Clicked.Add(() => Choose(null));
        NewGameButton.Rect().AnchoredPosition += down;
        NewGameButton.Object.SetActive(free > 1 && !HasOwnPage);
        NewGameButton.Clicked.Add(() =>
        {
            _newGameWish.IsMade = true;
            Choose(null);
        });
        LaterButton.Clicked.Add(() => PopupManager.Hide(this));
    }

    private void Choose(string? id)
    {
        if (_chosen != null) return;
        _chosen = () => Data.Choose(id);
        if (id == null && !HasOwnPage) StartRoutine(WriteName(Lines[Data.Book.pages?.Count ?? 0]));
        else PopupManager.Hide(this);
    }

    private bool HasOwnPage => Data.Book.pages?.Exists(page => page.mine == true) == true;

    /// <summary>The player sees their name on the page that they get.</summary>
    private IEnumerator WriteName(BookLine line)
    {
        NewPageButton.Object.SetActive(false);
        NewGameButton.Object.SetActive(false);
        LaterButton.Object.SetActive(false);
        Remark.Object.SetActive(false);
        line.Object.SetActive(true);
        line.Show(new BookPage { mine = true, opened = Timestamp.GetServerTimeInSeconds() }, isOpen: true, _ => { });
        SoundManager.PlaySoundIfExists(MomentSounds.PencilSound);
        var name = line.NameText;
        for (var written = 0; written <= name.Text.Length; written++)
        {
            name.VisibleCharacters = written;
            yield return Wait.Seconds(SecondsToWrite / name.Text.Length);
        }
        yield return Wait.Seconds(SecondsToRead);
        CloseIfOpen();
    }
}

/// <summary>A game in the book.</summary>
public sealed class BookLine : Component
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IPlayerFaces _playerFaces = null!;

    public Image Face { get; set; } = null!; // all of these are set by the template
    public Label NameText { get; set; } = null!;
    public Label LevelText { get; set; } = null!;
    public LocalizedLabelUI OpenedText { get; set; } = null!;
    public VelButton OpenButton { get; set; } = null!;
    public SceneObject OwnRing { get; set; } = null!;
    public SceneObject Tick { get; set; } = null!;

    public void Show(BookPage page, bool isOpen, Action<string?> open)
    {
        // The book may not have heard yet what the player has just become.
        var player = page.mine == true
            ? _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!
            : PlayerLook.Read(page.data);
        _playerFaces.Show(player, Face, NameText, LevelText);
        OpenedText.SetLocalizationTextKey(LastOpened.KeyOf(page.opened ?? 0));
        OwnRing.SetActive(isOpen);
        Tick.SetActive(isOpen);
        OpenButton.Object.SetActive(!isOpen);
        OpenButton.Clicked.Add(() => open(page.id));
    }
}
