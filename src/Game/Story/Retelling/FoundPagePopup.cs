using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Retelling;

/// <param name="heading">Over all that was found there.</param>
/// <param name="letters">What the player has found on the island. The last one is new.</param>
/// <param name="callback">Called when the book closes.</param>
public sealed class FoundPagePopupData(string heading, IReadOnlyList<FoundLetter> letters, Action callback)
    : PopupData(nameof(FoundPagePopup), callback)
{
    public string Heading => heading;
    public IReadOnlyList<FoundLetter> Letters => letters;
}

/// <summary>
/// Something to read has been found: it has a page to itself, and the older ones stand on the page before. Any click closes it.
/// </summary>
public sealed class FoundPagePopup : GamePopup<FoundPagePopupData>, IPointerClick
{
    private const string Rose = "sketch-rose";

    public BookSide Left { get; set; } = null!; // both are set by the template
    public BookSide Right { get; set; } = null!;

    /// <summary>The player may still be clicking away what lies beside it.</summary>
    public override bool ComesByItself => true;
    public override bool HeedsFirstClickBeside => true;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(FoundPagePopup), b =>
    {
        var popup = BookSide.MakeBook<FoundPagePopup>(b);
        popup.Frame().Title.Transform.Parent!.Object.SetActive(false);
        popup.Frame().Panel.TakesTouches = true;
        (popup.Left, popup.Right) = (BookSide.AddTo(b, popup, isLeft: true), BookSide.AddTo(b, popup, isLeft: false));
        return popup;
    });

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists(BookSide.TurnSound);
    public override void OnOutsideClick() => CloseIfOpen();
    public override void OnEnterPressed() => CloseIfOpen();
    public void OnPointerClick(PointerEvent e) => CloseIfOpen();

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        base.OnStart();
        var heading = WrittenPage.Heading(Data.Heading);
        var older = Data.Letters.SkipLast(1).Select(letter => letter.Text).ToList();
        while (older.Count > 0 && !Left.HasRoomFor(Join(heading, older))) older.RemoveAt(0);
        if (older.Count > 0) Left.Write(new(Join(heading, older)));
        else Left.WriteInMiddle(new(heading, Rose));
        Right.WriteInMiddle(new(Data.Letters[^1].Text, Data.Letters[^1].Drawing));
    }

    private static string Join(string heading, IEnumerable<string> letters) => heading + "\n" + string.Join("\n\n", letters);
}
