using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// What was found and read stands in the little book that quests have: the player sees it fly to one of its island, or else to any other,
/// and needn't be told.
/// </summary>
public sealed class KeptLetters : Component
{
    private const float FlightSeconds = 1;
    private const float SizeAtStart = 3.4f;

    /// <summary>The counters come back first.</summary>
    private const float SecondsToWait = 0.3f;

    /// <summary>Above a straight way, as a share of the screen.</summary>
    private const float Rise = 0.12f;

    [Inject] private readonly PopupManager _popupManager = null!;

    public QuestRows Rows { get; set; } = null!; // this and the following: set by the scene

    /// <summary>It has them when no quest is left.</summary>
    public ToldBook Told { get; set; } = null!;

    /// <summary>Hidden while it doesn't fly.</summary>
    public Image Book { get; set; } = null!;

    protected override void OnEnable() => Listen<LetterKeptSignal>(signal => StartRoutine(Fly(signal.MapIndex)));

    private IEnumerator Fly(string map)
    {
        while (_popupManager.IsAnyPopupOpen()) yield return null;
        yield return Wait.Seconds(SecondsToWait);
        var row = FindRow(map);
        if (row == null && !Told.Button.Object.ActiveSelf) yield break;
        var target = row?.QuestImage.Transform ?? Told.Button.Transform;
        var (from, to) = (new Vector3(Screen.Size.X / 2, Screen.Size.Y / 2, 0), target.Position);
        Book.Object.SetActive(true);
        yield return Tween.Value(0f, 1f, FlightSeconds, way =>
        {
            Book.Transform.Position = Vector3.Lerp(from, to, way) + new Vector3(0, MathF.Sin(way * MathF.PI) * Rise * Screen.Size.Y, 0);
            Book.Transform.LocalScale = new(SizeAtStart + ((1 - SizeAtStart) * way));
        }).Eased(Ease.InOutSine).On(Book);
        Book.Object.SetActive(false);
        if (row.IsAlive()) row!.AnimateProgress();
    }

    /// <summary>The uppermost one of the island, or else of the story.</summary>
    private QuestAreaItem? FindRow(string map) => Rows.All.Where(row => row.IsVisible && row.GetModel() is StoryQuestModel)
        .MinBy(row => (row.GetModel().GetQuestInfo().MapIndex != map, row.Transform.SiblingIndex));
}
