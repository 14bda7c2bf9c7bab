using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Whoever taps the fog wants to know how it opens.</summary>
public sealed class FogAnswers : Component
{
    [Inject] private readonly RevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly GuidePath _guidePath = null!;
    [Inject] private readonly GroundInteractionHandler _groundInteractionHandler = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    protected override void OnEnable() => Listen<GroundTouchPositionsCalculatedSignal>(Answer);

    private void Answer(GroundTouchPositionsCalculatedSignal touch)
    {
        if (touch.GroundColliderType != GroundColliderType.Cloud || _titleCard.IsSeen) return;
        if (_groundInteractionHandler.WalkLockBin.IsLocked()) return;
        if (_revealPathSearcher.FindPath(touch.CellPosition).Path.Count > 0) _tooltip.AnimateShow("top.tooltip.keepexploring");
        else if (!_guidePath.TryShowQuestHintInPath(touch.CellPosition)) _tooltip.AnimateShow(IsOnlyWeather ? "tooltip.fog.told" : "tooltip.fog.noway");
    }

    /// <summary>The story is told, and has left this fog where it was. Islands of events have stories of their own.</summary>
    private bool IsOnlyWeather => _storyAhead.IsTold && !MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex() ?? "");
}
