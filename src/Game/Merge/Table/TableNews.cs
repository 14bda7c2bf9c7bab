using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Says at the table that a quest is done. What it brings waits outside, and a mark on the way there reminds of it.</summary>
public sealed class TableNews : Component
{
    /// <summary>What was paid for the order is looked at first.</summary>
    private const float SecondsForPay = 1.6f;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    private SceneObject _mark = null!; // both are set by Build
    private MergeProgressBar _week = null!;

    internal void Build(Builder b, TableButton wayOut, MergeProgressBar week)
    {
        _week = week;
        _mark = b.Picture(wayOut, Pictures.Ui("badge-alert"), 40).CenteredAt(Align.LowerLeft, 8, 8).Object;
        _mark.SetActive(false);
    }

    protected override void OnStart() => Listen<AnyStoryQuestFinishedSignal>(signal => StartRoutine(Tell(signal.Quest.GetQuestInfo())));

    private IEnumerator Tell(BaseQuestInfo quest)
    {
        yield return Wait.Seconds(SecondsForPay);
        _mark.SetActive(true);
        _mark.Transform.Punch(new(0.5f, 0.5f, 0), 0.6f, 4);
        _soundManager.PlaySoundIfExists("stampSet");
        while (!_week.IsAtRest || _topTooltip.IsShowing) yield return null; // the window with its gifts would wipe the words away
        var name = _localizationManager.GetLocalizedString(quest.TranslationKey);
        _topTooltip.AnimateShow(
            _localizationManager.GetLocalizedString("merge.quest.done", "quest", name), duration: null, MergeScreen.RemarkPlace);
    }
}
