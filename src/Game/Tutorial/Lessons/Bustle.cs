using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What goes on beside a lesson. It comes once that is over, and waits for it meanwhile.</summary>
public sealed class Bustle
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly StoryQuestsArea _questList = null!;
    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly TweenRootComponent _flights = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    /// <summary>It is about to be celebrated.</summary>
    public bool IsNewLevelDue => _levelChangeListener.IsDue;

    public bool IsRewardFlying => _flights.Object.GetBelow<ScreenBaseTween>() != null;

    /// <summary>Somebody clears something, or walks there.</summary>
    public bool IsAnybodyAtWork => !_mapItemRemoveManager.IsQueueEmpty();

    /// <summary>Nothing would stay where it is pointed at.</summary>
    public bool IsViewChanging => _mapLoadManager.IsChangingMap || _mapLoadManager.GetActiveMap() == null || _titleCard.IsPlaying
        || (_popupManager.IsAnyPopupOpen() ? _popupManager.CurrentPopup!.IsClosing : _questList.IsAnyAnimationPlaying());

    /// <summary>Rewards are still on their way. Only to be asked once none of these quests is open.</summary>
    public bool IsCelebrated(IEnumerable<int> quests) =>
        _questList.IsCompleteAnimationPlaying() || quests.Any(quest => _questList.GetQuestAreaItem(quest) != null);

    /// <summary>The quest stands in the list, and nothing else wants to be looked at.</summary>
    public bool IsOverAround(int quest) => IsListed(quest) && _questList.IsCompletelyShown() && !IsRewardFlying
        && !_popupManager.IsAnyPopupOpen() && !IsAnybodyAtWork;

    /// <summary>Neither its card nor the end of the one before it is shown. A card that can build stays.</summary>
    private bool IsListed(int quest) => _questList.GetQuestAreaItem(quest) != null
        && !_questList.IsAnyAnimationPlaying() && !_questList.NewQuests.IsBusy
        && (_questList.Details.Panel.CanBuild || !_questList.Details.Panel.IsShown());
}
