/*
 * Shows a list of buffs one at a time on a single page object, which is filled anew for each.
 * OnStart closes the popup on an empty list, hides arrows and dots when there is only one buff,
 * and shows the page that the data names. From then on the arrows call MoveToItem, which goes
 * through DisplayItem, where the current index is kept.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Live.Winds.Popup;

/// <summary>What the winds do, a page for each.</summary>
public sealed class BuffEventInfoPopup : GamePopup<BuffInfoPopupData>
{
    private const float SlidePeriod = 0.25f;
    private const float SlideWay = 60;

    [Inject] private readonly IBuffManager _buffManager = null!;

    private readonly List<PageDotParts> _dots = [];
    private int _currentItemIndex;

    public BuffEventInfoItem Page { get; set; } = null!; // both are set by the template
    public PagerParts Pager { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        if (Data.Buffs.Count == 0)
        {
            PopupManager.Hide(this);
            return;
        }

        var hasPages = Data.Buffs.Count > 1;
        foreach (var part in (Component[])[Pager.Previous, Pager.Next, Pager.Dots]) part.Object.SetActive(hasPages);
        Pager.Previous.Clicked.Add(() => MoveToItem(false));
        Pager.Next.Clicked.Add(() => MoveToItem(true));
        if (hasPages) _dots.AddRange(Data.Buffs.Select(_ => Pager.AddDot()));
        DisplayItem(Data.ItemIndex);
    }

    /// <summary>After the last page comes the first.</summary>
    private void MoveToItem(bool moveToNext)
    {
        // Going back adds Count - 1 instead of -1, so the remainder can't be negative: with 3
        // pages, back from 0 is (0 + 2) % 3 = 2.
        DisplayItem((_currentItemIndex + (moveToNext ? 1 : Data.Buffs.Count - 1)) % Data.Buffs.Count);
        // Otherwise a quick second click would leave two slides writing the same X.
        Tween.Kill(Page);
        Tween.Value(moveToNext ? SlideWay : -SlideWay, 0, SlidePeriod,
            x => Page.Rect().AnchoredPosition = Page.Rect().AnchoredPosition with { X = x }).On(Page);
    }

    private void DisplayItem(int itemIndex)
    {
        _currentItemIndex = itemIndex;
        var buff = Data.Buffs[itemIndex];
        Page.Initialize(_buffManager.GetBuffHandler(buff.BuffName), buff, _buffManager.GetRemainingTimeInSeconds(buff));
        foreach (var (i, dot) in _dots.Index()) dot.Show(i == itemIndex);
    }
}
