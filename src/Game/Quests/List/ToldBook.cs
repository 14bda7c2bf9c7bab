using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Each quest of the story opens the book in which everything stands that was said or found. When the story is told and none of them is
/// left, the book lies where they were.
/// </summary>
public sealed class ToldBook : Component
{
    private const float SecondsBetweenLooks = 0.5f;
    private const float Size = 78;

    /// <summary>From the left edge of the list, as the pictures of quests.</summary>
    private const float Place = 58;

    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly ToldLines _toldLines = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private BaseQuestsArea _area = null!; // set by AddTo

    public VelButton Button { get; private set; } = null!; // set by AddTo

    /// <param name="b">Builds the scene.</param>
    /// <param name="area">The list of the story.</param>
    /// <param name="middle">How high it lies: the uppermost place belongs to invitations and to the quest that leads to an event.</param>
    public static ToldBook AddTo(Builder b, BaseQuestsArea area, float middle)
    {
        var book = area.Object.Add<ToldBook>();
        book._area = area;
        book.Button = b.PictureButton<VelButton>(area, Pictures.Ui("round"), Size).CenteredAt(Align.UpperLeft, Place, middle)
            .Named(nameof(ToldBook));
        b.Icon(book.Button, "harbour-book", Size * 0.62f).CenteredAt(Align.MiddleCenter);
        book.Button.Object.SetActive(false);
        return book;
    }

    protected override void OnStart() => Button.Clicked.Add(() => _popupManager.Show(_toldLines.FindAll()));

    protected override void OnEnable() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            Button.Object.SetActive(IsAlone);
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
    }

    private bool IsAlone => !_area.Rows.All.Any(row => row.GetModel() is StoryQuestModel) && !_area.IsCompleteAnimationPlaying()
        && _storyAhead.IsTold;
}
