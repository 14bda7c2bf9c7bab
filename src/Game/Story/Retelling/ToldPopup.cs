using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Retelling;

/// <param name="lines">At least one. The book opens with them.</param>
/// <param name="earlier">Stands on the pages before.</param>
/// <param name="later">Stands on those behind.</param>
public sealed class ToldPopupData(
    IReadOnlyList<ToldLine> lines, IReadOnlyList<ToldLine>? earlier = null, IReadOnlyList<ToldLine>? later = null)
    : PopupData(nameof(ToldPopup))
{
    public IReadOnlyList<ToldLine> Earlier => earlier ?? [];
    public IReadOnlyList<ToldLine> Lines => lines;
    public IReadOnlyList<ToldLine> Later => later ?? [];
}

/// <summary>The book in which everything stands that was said or found, to be read again.</summary>
public sealed class ToldPopup : GamePopup<ToldPopupData>
{
    private List<WrittenPage> _pages = [];
    private int _left; // the number of the page that lies open there

    public BookSide Left { get; set; } = null!; // all of these are set by the template
    public BookSide Right { get; set; } = null!;
    public PagerParts Pager { get; set; } = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ToldPopup), b =>
    {
        var popup = BookSide.MakeBook<ToldPopup>(b);
        popup.Frame().Title.Write("told.title");
        (popup.Left, popup.Right) = (BookSide.AddTo(b, popup, isLeft: true), BookSide.AddTo(b, popup, isLeft: false));
        popup.Pager = b.Pager(popup.Frame().Window).HearKeys();
        return popup;
    });

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists(BookSide.TurnSound);
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        base.OnStart();
        _pages = WrittenPage.Part(Data.Earlier, Left.HasRoomFor);
        _left = _pages.Count / 2 * 2;
        _pages.AddRange(WrittenPage.Part(Data.Lines, Left.HasRoomFor));
        _pages.AddRange(WrittenPage.Part(Data.Later, Left.HasRoomFor));
        Pager.Previous.Clicked.Add(() => Turn(-2));
        Pager.Next.Clicked.Add(() => Turn(2));
        Show();
    }

    private void Turn(int pages)
    {
        _left += pages;
        SoundManager.PlaySoundIfExists(BookSide.TurnSound);
        Show();
    }

    private void Show()
    {
        Left.Write(_pages[_left]);
        if (_left + 1 < _pages.Count) Right.Write(_pages[_left + 1]);
        else Right.Clear();
        Pager.Previous.Object.SetActive(_left > 0);
        Pager.Next.Object.SetActive(_left + 2 < _pages.Count);
    }
}
