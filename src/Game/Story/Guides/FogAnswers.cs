/*
 * Answers a tap on cloud-covered ground with what keeps it shut. Each computed ground touch
 * arrives as a signal, and Answer drops those on other ground or while the title card is seen. If
 * a way is found, GuidePath may name a crossing that shuts it; if none is found, it may name a
 * quest to be played first. Its return value tells whether it has spoken, and only when it hasn't
 * does Say put up a tooltip.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Whoever taps the fog wants to know how it opens.</summary>
public sealed class FogAnswers : Component
{
    [Inject] private readonly QuestRestrictionsDisabledForTargetPathSearcher _pathToHeldBackGoals = null!;
    [Inject] private readonly GuidePath _guidePath = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    protected override void OnEnable() => Listen<GroundTouchPositionsCalculatedSignal>(Answer);

    private void Answer(GroundTouchPositionsCalculatedSignal touch)
    {
        if (touch.GroundColliderType != GroundColliderType.Cloud || _titleCard.IsSeen) return;
        if (_pathToHeldBackGoals.FindPath(touch.CellPosition).Path is { Count: > 0 } path)
        {
            // False also if something on the way can be cleared, so exploring on is then good
            // advice.
            if (!_guidePath.TryShowShutCrossing(path)) Say(IQuestRequirementSearcher.KeepExploring, touch.HitPosition);
        }
        else if (!_guidePath.TryShowQuestHintInPath(touch.CellPosition))
            Say(IsOnlyWeather ? "tooltip.fog.told" : "tooltip.fog.noway", touch.HitPosition);
    }

    /// <summary>Where they look, and where no talk covers it.</summary>
    private void Say(string textKey, Vector3 place) => _tooltip.ShowAt(() =>
    {
        // Worked out only when the tooltip asks, with the camera as it stands then.
        var seen = _cameraController.GetCamera().WorldToScreen(place);
        return new(seen.X, seen.Y, 0, 0);
    }, _localizationManager.GetLocalizedString(textKey));

    private bool IsOnlyWeather => _storyAhead.IsFogWeather(_mapLoadManager.GetActiveMapIndex());
}
